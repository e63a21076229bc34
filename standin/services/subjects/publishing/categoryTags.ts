/*
 * Serves the tree of categories one level at a time, and the tag groups with those that suit a top
 * category.
 */
import type { CategoryTags } from '#contract/records/category'
import { get, open } from '../../http/routes'
import { categories, type Category, suitingTags, tagGroups } from './categories'

/**
 * Siblings come first, then what lies below them; the empty array makes `flatMap` drop branches
 * without a match.
 */
const find = (nodes: Category[], id: string): Category | undefined =>
  nodes.find((node) => node.id === id) ?? nodes.flatMap(({ children }) => find(children, id) ?? [])[0]

/** The categories of goods, and the tags that suit them. */
export default function categoryTags() {
  const tagsOf = (categoryIds: string[]): CategoryTags => ({
    allTag: { list: tagGroups },
    currentTag: suitingTags(categoryIds[0] ?? ''),
  })
  return [
    ...open(
      get('/buyer/goods/category/get/:id', (call) => {
        const id = call.text('id')
        // '0' asks for the top categories, and an unknown id gets an empty list.
        return id === '0' ? categories : (find(categories, id)?.children ?? [])
      }),
    ),
    get('/store/goods/category/findTagsByCate', (call) => tagsOf(call.list('categoryIds'))),
    get('/store/goods/category/findAllTagsByCate', (call) => tagsOf(call.list('categoryIds'))),
  ]
}
