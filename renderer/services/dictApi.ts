// Front API and admin service: dictionaries, regions, tags.
import type { Id } from '@/core/operation'
import type { BrandGoodsTag, CategoryTagGroup } from '#contract/records/category'
import type { Region } from '#contract/records/platform'
import type { DictItem } from '#contract/records/dictionary'
import { admin, front } from './platform'

export const cityListTree = admin.get<Region[], []>('/api/admin/system/city/list/tree')
export const getTagByBrandName = front.get<BrandGoodsTag[]>('/api/front/system/tag/getTagByBrandName')
export const findTagsByArticle = front.get<Pick<CategoryTagGroup, 'id' | 'name' | 'subTagList'>[], []>(
  '/api/front/system/tag/findTagsByArticle',
)
export const getDictItems = front.get<DictItem[], [code: Id]>('/api/front/dict/getDictItems/{code}')
export const getEnableDictItems = front.get<DictItem[], [code: Id]>('/api/front/dict/getEnableDictItems/{code}')
