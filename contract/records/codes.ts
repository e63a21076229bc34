/**
 * What the records declare as numbers: what screens decide by, count and reckon with, or look up in the regions. Some
 * services write them as text.
 */
export const codes = new Set(
  `status state State type typeId quoteType quoteTypeStatus buyType customType serviceType demandType demandSource
   transactionType multiChooseType shippingType auditType authorizedPartyType conversationType shareType
   refundStatus deliveryStatus enquiryStatus receiveStatus shareStatus taskStatus
   hide enable isShow isInquiry isIncludingTax isSyncUpdate role sex source messageDirection childDemandMaterialsRel
   cityId provinceId provinceCode cityCode areaCode supplierProvinceCode supplierCityCode supplierAreaCode
   originalLibrary enterpriseLibrary brandLibrary publicLibrary districtLibrary
   total size current sort number quantity totalQuantity purchaseQuantity cartNum payNum stock sales times
   collectNum likeNum starNum fansNum customerNum unitNum floorNumber useNumber enquiryNumber productNumber nodeCount
   registration pageViews downloadTime unreadMessageCount sentTime playTime playMinutes
   supplyDay quoteNumber efficaciousTime length width height area houseArea procurementArea fileSize
   price otPrice vipPrice salesPrice supplyPrice wholesalePrice inboundPrice suggestPrice alterPrice publicPrice
   districtPrice payPrice totalPrice proTotalPrice couponPrice deductionPrice useIntegral cost costMoney timeMoney
   freightPrice payPostage freightAmount installAmount smallGrossAmount grossMargin
   discount wholesaleDiscount percentage platformAddPoint smallAddPoint localAddPoint guideAddPoint brandAddPoint`.split(
    /\s+/,
  ),
)

/** The same as text; some services write numbers. */
export const textCodes = new Set(['approveStatus', 'nodeSource'])

/** What the records declare as lists that are always there. Some services write `null` for an empty one. */
export const lists = new Set(
  `assistList attachmentList brandTagList commonProductIdList currentTag distributeProductIdList houseTypes
   houseTypesList idList list materialList nodeIdList orderIdList orderInfoList picList productList
   projectAssistsIds records skuList subTypes tagIds tagList wholesaleProductIdList`.split(/\s+/),
)

/** The same of records within others. Some services write `null` for what is gone. */
export const parts = new Set(['storeProductResponse', 'storeProductInfoResponse'])
