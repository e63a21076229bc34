import { type FieldKind, fieldKinds, films } from '@/components/files/fieldKinds'
import type { ProjectFile } from '#contract/records/project'

const { attachmentList, picList } = fieldKinds

/** Anything can be one, and keeps the name that it has on the user's computer. */
const anything = (type: ProjectFile['type'], button: string): FieldKind => ({
  ...attachmentList,
  button,
  entry: ({ name = '', url }) => ({ name, type, url, check: false }),
})

/** What a show flat keeps. */
export const flatFiles = {
  attachmentList: anything(1, '添加附件'),
  materialList: anything(0, '添加素材'),
  picList: { ...picList, accept: `image/*,video/*,.heic,.heif,${films}` },
}
