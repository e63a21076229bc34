// Front API: what the home page of a shop or company shows.
import type { CompanyInfo } from '#contract/records/organisation'
import type { Article } from '#contract/records/platform'
import type { Product } from '#contract/records/product'
import type { Rows } from '#contract/records/rows'
import type { Id } from '@/core/operation'
import { design, front } from './platform'

/** The company of the user's organisation, or of the given one. */
export const companyDetail = front.get<CompanyInfo>('/api/front/company/detail')
/** How many projects an organisation has in the given states. */
export const countStoreProject = design.get<number>('/codesign/project/countStoreProject')
export const allProducts = front.get<Rows<Product>>('/api/front/allProducts')

export const storeHome = front.get<Rows<Article>>('/api/front/article/storeHome')
/** Recent activities (1), past ones (2), or homes made over (3). */
export const storeLive = front.get<Rows<Article>, [section: Id, query?: object]>(
  '/api/front/article/storeLive/{section}',
)
