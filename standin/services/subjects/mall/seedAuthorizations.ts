/*
 * Records who may use the brands that have partners: up to three members by name, and the partner
 * organisations. The first member's right has been taken back, so both states occur.
 */
import { daysAgo } from '../../times'
import type { World } from '../../world'

/** Those who carry a brand were authorised once; some members could use it until that was taken back. */
export function seedAuthorizations({ brands, users, brandAuthorizations }: World) {
  const members = users.where(({ role }) => role === 'INDIVIDUAL_MEMBER').slice(0, 3)
  for (const { id: brandId, partnerIds } of brands.where((brand) => brand.partnerIds.length > 0)) {
    const parties = [
      ...members.map(({ id }, index) => ({ type: 3 as const, partyId: id, status: index > 0 })),
      ...partnerIds.map((partyId) => ({ type: 1 as const, partyId, status: true })),
    ]
    for (const [index, party] of parties.entries()) {
      // Later entries are a day younger. Entry 1 of brand 12 gets the number 12001, padded to
      // SQ0000012001.
      const age = 60 - index
      brandAuthorizations.add({
        ...party,
        brandId,
        changeTime: party.status ? undefined : daysAgo(12),
        orderId: `SQ${String(brandId * 1000 + index).padStart(10, '0')}`,
        createTime: daysAgo(age),
      })
    }
  }
}
