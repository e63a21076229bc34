import type { World } from '../../world'
import type { User } from '../account/records'
import type { Brand, Material } from '../publishing/records'

/** Brands of somebody's organisation, and those that it was authorised for. */
export const isOfOrganisation =
  ({ orgId }: User) =>
  (brand: Brand) =>
    orgId !== undefined && (brand.orgId === orgId || brand.partnerIds.includes(orgId))

/** Somebody's own brands, and those that they were authorised for by name. */
export const isOfPerson =
  ({ brandAuthorizations }: World, { id }: User) =>
  (brand: Brand) =>
    brand.ownerId === id ||
    Boolean(
      brandAuthorizations.find(
        ({ brandId, type, partyId, status }) => status && type === 3 && partyId === id && brandId === brand.id,
      ),
    )

/** What stands in the libraries of a company and of its brands costs neither them nor whom they have authorised. */
export function isFreeFor(world: World, user: User, material: Material) {
  const { brandLibrary, enterpriseLibrary, orgId, brandId = 0 } = material
  if (enterpriseLibrary === 1 && orgId !== undefined && orgId === user.orgId) return true
  const brand = brandLibrary === 1 ? world.brands.get(brandId) : undefined
  return brand !== undefined && (isOfOrganisation(user)(brand) || isOfPerson(world, user)(brand))
}
