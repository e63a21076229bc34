import { expect, test, vi } from 'vitest'
import { changeOf, formOf, sanitizeUrl, shortNameOf, storedOf } from './company'

const base = 'https://files.example'

test.each([
  [undefined, ''],
  ['https://other.example/a.png', 'https://other.example/a.png'],
  [`${base}/a.png`, `${base}/a.png`],
  [`${base}${base}/a.png`, `${base}/a.png`],
])('the picture at %s is shown from “%s”', (url, shown) => expect(sanitizeUrl(url, base)).toBe(shown))

test('a company keeps its licence and its logo in each other’s fields, and is saved with both as they are', () => {
  vi.stubGlobal('window', { desktop: { endpoints: { production: { staticFileBase: base } } } })
  const company = {
    id: 3,
    orgRole: 'SMALL_STORE' as const,
    supplierOrgLogUrl: 'licence.png',
    supplierLicenseUrl: 'logo',
  }
  const codes = { supplierProvinceCode: 330000, supplierCityCode: 330100 }
  const fields = formOf({ ...company, ...codes })
  expect(fields).toMatchObject({ licenseUrl: 'licence.png', orgLogUrl: 'logo', legalPerson: '', addressCascader: [] })
  expect(changeOf({ ...fields, addressCascader: [330000] }, company)).toMatchObject({
    id: 3,
    licenseUrl: 'licence.png',
    companyLogo: 'logo',
    provinceCode: '330000',
    cityCode: '',
  })
  // Nobody touched the region, which is known down to the city.
  expect(changeOf(storedOf({ ...company, ...codes }), company)).toMatchObject({
    provinceCode: '330000',
    cityCode: '330100',
    areaCode: '',
  })
})

test.each([
  ['某某科技有限公司', '某某科技'],
  ['某某有限责任公司', '某某'],
])('%s calls itself %s', (name, short) => expect(shortNameOf(name)).toBe(short))
