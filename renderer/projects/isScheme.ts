import type { Project } from '#contract/records/project'

/** Reference schemes are numbered below their project: LX-110463-1. */
export const isScheme = ({ code }: Pick<Project, 'code'>) => code.split('-').length > 2
