import type { Project, ShowFlatProject } from '#contract/records/project'

/** What a list tells the details view of a project. */
export interface DetailsData {
  id: number
  /** 1 own, 2 taking part, 3 a reference scheme. */
  project_type: 1 | 2 | 3
  /** 2: it is a show flat. */
  tab_type?: number
  /** Seen in a drawer by a manager, who changes nothing. */
  small?: boolean
  /** The tab to open first. */
  tab?: number
}

/** Some lists hold show flats, too. */
export type ListedProject = Project | ShowFlatProject

/** What the details are drawn from, whichever kind it is. */
export type ProjectDetailRecord = Project & Partial<Omit<ShowFlatProject, keyof Project>>

/** The same with the lists that services leave out where there is nothing in them. */
export const withLists = (project: ProjectDetailRecord): ProjectDetailRecord => ({
  ...project,
  assistList: project.assistList ?? [],
  materialList: project.materialList ?? [],
  picList: project.picList ?? [],
  attachmentList: project.attachmentList ?? [],
})
