import type { ChildDemand as ShownChild, DeliveryAddress, ProjectMaterial } from '#contract/records/demand'
import type { BrandInquiry, QuotedProduct, QuoteType } from '#contract/records/quote'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** What is worked out from demands and quotes each time that a material is shown. */
type Derived =
  | 'productNumber'
  | 'childDemandMaterialsRel'
  | 'childDemandMaterialsRelIds'
  | 'isEnquiryStatus'
  | 'endTime'
  | 'materialsProductAttrRes'

/** A row of a project's bill of materials. */
export interface Need extends Omit<ProjectMaterial, Derived> {
  assistGroup: string
  /** Products of the mall that fit. */
  productIds: number[]
}

interface AddressRecord extends DeliveryAddress {
  /** In whose address book it stands; 0: in nobody's, an order link keeps it. */
  userId: number
  isDefault: boolean
}

/** What was released in one step. The address is kept as it was then. */
export interface Demand extends Stored {
  projectId: number
  /** 1 the mobile app, 2 the workbench, 3 an inquiry for a service. */
  source: 1 | 2 | 3
  userId: number
  address: DeliveryAddress
  createTime: string
}

/** What one organisation is asked for. */
export interface ChildDemand extends Stored {
  demandId: number
  code: string
  /** 1 of the platform's suppliers, 2 nearby. */
  type: 1 | 2
  quoteType: QuoteType
  /** Who handles it. */
  orgId: number
  needIds: number[]
  createdAt: number
  /** Quotes are taken until then, or until somebody ends it. */
  endsAt: number
  ended: boolean
  /** Suppliers have quoted. */
  answered: boolean
  /** What a scene service shall be, and who receives it. */
  service?: Pick<
    ShownChild,
    'demandName' | 'remark' | 'serviceType' | 'deliveryAccountPhone' | 'deliveryAccountRealName'
  >
}

/** A need within a child demand: what quotes refer to. */
export interface DemandLine extends Stored {
  childDemandId: number
  needId: number
}

/** A product in the cart of a project: quoted for one of its needs, or taken from the wholesale mall. */
export interface Quote extends Stored {
  projectId: number
  /** Of the mall for wholesale goods, else of the quoted products. */
  productId: number
  skuId: number
  quoteType: QuoteType
  quantity: number
  deleteFlag: boolean
  lineId?: number
  orgId?: number
  /** Whoever handles the demand has passed it on: before, the project doesn't see it. */
  delivered: boolean
}

/** Quotes always have a price. */
export type PricedProduct = QuotedProduct & Required<Pick<QuotedProduct, 'attrValue'>>

/** A brand that a supplier quotes under, without goods in the libraries. */
interface QuoteBrand extends BrandInquiry {
  /** The supplier user. */
  supplierId: number
}

/** A workbook that is being written, as far as those who ask for it know. */
interface ExportTask extends Stored {
  userId: number
  doneAt: number
  result: string
}

export const collections = {
  needs: collection<Need>(),
  addresses: collection<AddressRecord>(),
  demands: collection<Demand>(),
  childDemands: collection<ChildDemand>(),
  demandLines: collection<DemandLine>(),
  quotes: collection<Quote>(),
  quotedProducts: collection<PricedProduct & Stored>(80_001),
  quoteBrands: collection<QuoteBrand>(70_001),
  exportTasks: collection<ExportTask>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
