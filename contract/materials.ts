import type { ProjectMaterial } from './records/demand'

/** The sizes of a material, told alike by pages and services; nothing when none is known. */
export const materialSize = ({ length, width, height }: Pick<ProjectMaterial, 'length' | 'width' | 'height'>) =>
  length || width || height ? `${length || 0}mm*${width || 0}mm*${height || 0}mm` : ''
