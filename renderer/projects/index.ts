/** Opens a project or show flat in the companion client. */
export { openProject } from './launch'
