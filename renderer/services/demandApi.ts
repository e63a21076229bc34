// Front API: demands with their materials, and the quotes that answer them.
import type { ChildDemandEntry, ParentDemand, ProjectMaterial, SupplierQuote } from '#contract/records/demand'
import type { QuotedProduct } from '#contract/records/quote'
import type { Rows } from '#contract/records/rows'
import type { Id } from '@/core/operation'
import { front } from './platform'

export const agentChildDemandPage = front.find<Rows<ChildDemandEntry>>('/api/front/child/demand/agentChildDemandPage')
/** Ends the enquiry of a child demand. */
export const overEnquiry = front.get<unknown, [childDemandId: Id]>(
  '/api/front/child/demand/overEnquiry/{childDemandId}',
  { changes: true },
)
/** A demand with what the flags ask for: child demands, products, materials. */
export const demandRelGetDetail = front.find<ParentDemand>('/api/front/project/demand/rel/getDetail')
export const getParentDemandRel = front.get<ParentDemand, [parentDemandId: Id]>(
  '/api/front/project/demand/rel/getParentDemandRel/{parentDemandId}',
)
export const getParentDemandRelByIds = front.get('/api/front/project/demand/rel/getParentDemandRelByIds')
export const pcReleaseDemand = front.post('/api/front/project/demand/rel/pcReleaseDemand')

export const getProjectMaterialsDetail = front.get<ProjectMaterial, [materialId: Id]>(
  '/api/front/project/materials/getProjectMaterialsDetail/{materialId}',
)
export const addMaterials = front.post('/api/front/project/materials/addMaterials')
export const updateMaterials = front.post('/api/front/project/materials/updateMaterials')

export const queryProductByChildMaterialsRelIds = front.get<SupplierQuote[]>(
  '/api/front/product/child/demand/queryProductByChildMaterialsRelIds',
)
/** Delivers a quote: the path calls its id otherwise. */
export const deliveryStatus = front.get<unknown, [quoteId: Id]>(
  '/api/front/product/child/demand/deliveryStatus/{productId}',
  { changes: true },
)

/** A supplier's quote. */
export const inquiryProductInfo = front.get<QuotedProduct, [productId: Id]>(
  '/api/front/store/inquiry/product/info/{productId}',
)
export const inquiryProductUpdate = front.post('/api/front/store/inquiry/product/update')
/** Adds a variant of mall goods to a project. */
export const saveWholesaleProduct = front.post('/api/front/store/inquiry/product/saveWholesaleProduct')
export const updateWholesaleProduct = front.post('/api/front/store/inquiry/product/updateWholesaleProduct')
export const queryWholesaleProductDetail = front.find<QuotedProduct>(
  '/api/front/store/inquiry/product/queryWholesaleProductDetail',
)
export const updateCommissionAccept = front.post('/api/front/store/inquiry/product/updateCommissionAccept')
/** Takes back the commission accepted for a product. */
export const resetProductCommissionAccept = front.get('/api/front/store/inquiry/product/resetProductCommissionAccept', {
  changes: true,
})
/** Takes back one accepted change. */
export const resetAlterCommissionAccept = front.get('/api/front/store/inquiry/product/resetAlterCommissionAccept', {
  changes: true,
})
