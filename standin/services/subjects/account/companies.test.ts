/*
 * Edits a company over HTTP, against services of its own: the company is read from its member's
 * admin list, a user from elsewhere is refused, the member's edit goes through, and the front
 * endpoint shows the result.
 */
import { expect, test } from 'vitest'
import type { AdminCompany, CompanyInfo } from '#contract/records/organisation'
import type { Rows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, signedIn } from '../../testClient'

const services = servicesForTests()

test('what a company changes about itself shows wherever it is shown, and only its members change it', async () => {
  const { url } = services
  const shop = await signedIn(url, '13800000001', 2)
  const other = await signedIn(url, '13800000004')
  const listed = await ask<Rows<AdminCompany>>(`${url}/api/admin/company/queryCompanyList`, 'GET', shop.admin)
  const { id, orgRole, licenseUrl, companyLogo } = listed.data!.list[0]!
  // The shape of the endpoint is loose: orgRole and nowRole pass it but are not stored.
  const change = {
    id,
    orgRole,
    nowRole: orgRole,
    licenseUrl,
    companyLogo,
    companyShortName: '拾光生活',
    legal: '林书瑶',
    address: '闻涛路 9 号',
    provinceCode: '330000',
    cityCode: '330100',
    areaCode: '330108',
  }
  const edit = `${url}/api/admin/company/editCompany`
  expect((await ask(edit, 'POST', other.admin, change)).code).toBe(403)
  expect((await ask(edit, 'POST', shop.admin, change)).code).toBe(200)
  const { data } = await ask<CompanyInfo>(`${url}/api/front/company/detail`, 'GET', shop.login)
  // The area code was sent as a string and comes back as a number.
  expect(data).toMatchObject({ companyShortName: '拾光生活', address: '闻涛路 9 号', areaCode: 330108, licenseUrl })
})
