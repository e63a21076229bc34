import type { World } from '../../world'
import type { User } from '../account/records'
import { isBond, type Bond } from '../library/records'
import type { Note } from './records'

/** A note with its author and what readers thought of it. */
export function noteView({ bonds, users, tags }: World, note: Note, reader?: User) {
  const author = users.get(note.authorId)
  const count = (kind: Bond['kind']) => bonds.where((bond) => isBond(bond, kind, 'note', note.id))
  const [likes, stars] = [count('like'), count('collect')]
  const isMine = ({ userId }: Bond) => userId === reader?.id
  return {
    ...note,
    coverUrl: note.imageInfo.split(',')[0],
    createBy: note.authorId,
    createByName: author?.nickname,
    avatar: author?.avatar,
    systemTags: note.tagIds.flatMap((id) => tags.get(id) ?? []),
    likeNum: likes.length,
    starNum: stars.length,
    like: likes.some(isMine),
    star: stars.some(isMine),
  }
}
