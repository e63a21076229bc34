/*
 * Serves the endpoints that show and edit companies and count their projects. A stored Org goes
 * out in two forms, companyView for the front and adminView for the admin list, so an edit from
 * either side shows in both. Both edits get their record through own(), which ties it to the
 * caller's organisation. Reading a licence answers from the caller's stored company and looks at
 * the picture only for its size.
 */
import { statSync } from 'node:fs'
import * as v from 'valibot'
import type { AdminCompany, CompanyInfo, ReadLicence } from '#contract/records/organisation'
import { placeOf } from '../../files/names'
import { allowed } from '../../http/allowed'
import { found, refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, id, none, text } from '../../http/shapes'
import type { World } from '../../world'
import { regionText } from '../platform/regions'
import type { Org, User } from './records'

const change = v.looseObject({
  id,
  licenseUrl: filled,
  companyLogo: filled,
  companyShortName: v.pipe(filled, v.maxLength(50)),
  legal: v.pipe(filled, v.maxLength(10)),
  address: v.pipe(text, v.maxLength(30)),
  provinceCode: none(id),
  cityCode: none(id),
  areaCode: none(id),
})

/** Who quotes and owns brands for an organisation. */
export const supplierUserOf = ({ users }: World, orgId = 0) => users.find((user) => user.orgId === orgId)

/** Companies, as their members and others see them. */
export default function companies(world: World) {
  const { orgs, projects, users } = world

  // Fields that aren't renamed pass through with the rest, so a new field of Org goes out here by
  // itself, while adminView gives only what it lists.
  const companyView = ({ id: orgId, name, shortName, ...known }: Org): CompanyInfo => ({
    ...known,
    orgId,
    supplierUserId: supplierUserOf(world, orgId)?.id,
    companyName: name,
    companyShortName: shortName,
  })
  const adminView = (org: Org): AdminCompany => ({
    id: org.id,
    orgRole: org.type,
    orgName: org.name,
    name: org.name,
    departShortName: org.shortName,
    supplierLegalRepre: org.legal,
    supplierAddress: org.address,
    supplierOrgLogUrl: org.licenseUrl,
    licenseUrl: org.licenseUrl,
    supplierLicenseUrl: org.companyLogo,
    companyLogo: org.companyLogo,
    supplierProvinceCode: org.provinceCode,
    supplierCityCode: org.cityCode,
    supplierAreaCode: org.areaCode,
  })
  /** In a picture of a few kilobytes nobody could read a paper. */
  function isTooCoarse(url: string) {
    // A URL without /files/ has no key, and a missing file gives undefined instead of an error;
    // neither counts as too coarse. A file of 9,999 bytes does, one of 10,000 does not.
    const [, key] = url.split('/files/')
    const file = key && statSync(placeOf(world.files, decodeURIComponent(key)), { throwIfNoEntry: false })
    return Boolean(file && file.size < 10_000)
  }
  const own = (orgId: number, { orgId: mine }: User) =>
    allowed(orgs.get(orgId), { what: '企业', by: (org) => org.id === mine })

  return [
    get('/api/front/company/detail', ({ me, query }) =>
      companyView(found(orgs.get(Number(query.orgId || me.orgId)), '企业')),
    ),
    // The record travels whole, and only its name can have been changed.
    post(
      '/api/front/supplier/user/editCompany',
      v.looseObject({ orgId: id, companyShortName: v.pipe(filled, v.maxLength(30)) }),
      ({ me, body }) => {
        orgs.change(own(body.orgId, me), { shortName: body.companyShortName })
      },
    ),
    get('/api/admin/company/queryCompanyList', (call) =>
      call.page(
        orgs.where((org) => org.id === call.me.orgId),
        adminView,
      ),
    ),
    post('/api/admin/company/editCompany', change, ({ me, body }) => {
      const { licenseUrl, companyLogo, companyShortName: shortName, legal, address } = body
      const { provinceCode, cityCode, areaCode } = body
      // The loose shape lets other fields of the body through, so this list decides what an edit
      // can change. The short name is stored as shortName, not under the name it is sent by.
      const fields = { licenseUrl, companyLogo, shortName, legal, address, provinceCode, cityCode, areaCode }
      orgs.change(own(body.id, me), fields)
    }),
    // Nobody reads pictures on this computer: it knows what the caller's own licence says, if it is one.
    post(
      '/api/front/company/aliyunOcr',
      v.object({ imageUrl: filled, ocrType: v.literal('BusinessLicense') }),
      ({ me, body }): ReadLicence => {
        // A picture that is too coarse gives an empty answer, not a refusal; that is for a caller
        // whose company isn't found.
        if (isTooCoarse(body.imageUrl)) return {}
        const { name, legal, provinceCode, cityCode, areaCode, address } =
          orgs.get(me.orgId ?? 0) ?? refuse('未识别到营业执照')
        const businessAddress = regionText(provinceCode, cityCode, areaCode) + address
        return { companyName: name, legalPerson: legal, businessAddress }
      },
    ),
    get('/codesign/project/countStoreProject', (call) => {
      const states = call.list('statusList').map(Number)
      // User ids of the organisation, as a set for a quick test of each project. A project counts
      // once, even if its owner and two assistants are all members.
      const members = new Set(users.where(({ orgId }) => orgId === call.id('orgId')).map((user) => user.id))
      const served = projects.where(
        ({ ownerId, assistIds, status }) =>
          states.includes(status) && [ownerId, ...assistIds].some((id) => members.has(id)),
      )
      return served.length
    }),
  ]
}
