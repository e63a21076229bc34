export type CardAction = 'open' | 'browse' | 'copy' | 'deliverAnother'

export const actionNames: Record<CardAction, string> = {
  open: '打开项目',
  browse: '云浏览',
  copy: '复制项目',
  deliverAnother: '创建交付项目',
}

/** What the card of a project offers, its buttons line by line. */
export interface CardOffer {
  lines: CardAction[][]
  /** The user puts the projects in order. */
  sortable?: boolean
  hasTasks?: boolean
  onPin?: () => Promise<unknown>
  onDelete?: () => Promise<unknown>
}

interface Card {
  /** 1 own projects, 2 joined ones or those made for others. */
  type: number
  /** The list holds copies of delivered projects. */
  delivered: boolean
  /** The project was made for its owner and isn't theirs yet. */
  waiting: boolean
  /** A cloud PC needs no cloud browsing. */
  onCloudPc: boolean
}

/** The buttons of a project's card, line by line. */
export function cardActions({ type, delivered, waiting, onCloudPc }: Card): CardAction[][] {
  const browse: CardAction[] = onCloudPc ? [] : ['browse']
  if (type === 1) return waiting ? [browse] : [['open'], ['copy', ...browse]]
  if (type === 2) return delivered ? [['open'], ['copy', 'deliverAnother']] : [browse, ['open']]
  return []
}
