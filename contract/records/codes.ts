/** What screens decide by, count with, or look up in the regions. These are numbers; some services write them as text. */
export const codes = new Set(
  `status state type typeId quoteType buyType customType serviceType demandType demandSource transactionType
   multiChooseType shippingType auditType authorizedPartyType refundStatus deliveryStatus enquiryStatus receiveStatus
   shareStatus taskStatus hide isShow isInquiry isIncludingTax isSyncUpdate role
   cityId provinceId provinceCode cityCode areaCode total quantity cartNum supplyDay
   originalLibrary enterpriseLibrary brandLibrary publicLibrary districtLibrary`.split(/\s+/),
)

/** The same as text; some services write numbers. */
export const textCodes = new Set(['approveStatus', 'nodeSource'])
