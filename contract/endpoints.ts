import type { Internal, Invoicing, ServiceAddresses, Settings, Streaming } from './settings'

/** One endpoint set: every address that the pages and the main process call, by the name the calls use. */
interface EndpointSet extends ServiceAddresses {
  article: string
  houses_is: string
  mode_room: string
  city_list: string
  build_company: string
  recharge_url: string
  brand_url: string
  download_exe: string
  launch_url: string
  /** Where the goods' attachments lie. */
  attachments: string
  /** What the addresses of uploaded pictures begin with. */
  staticFileBase: string
  /** Read by nothing; a client holds no secret. */
  rongcloud_app_secret: ''
}

/** The keys of a set that are base addresses of service calls. */
export type BaseKey = Exclude<keyof EndpointSet, 'rongcloud_app_key' | 'rongcloud_app_secret'>

export interface EndpointRecord {
  production: EndpointSet
  /** Always the same set as `production`. */
  development: EndpointSet
  is_test: string
  version: string
  streaming: Streaming
  internal: Internal
  invoicing: Invoicing
}

/** The fields of package.json that the running application reads. */
export interface Manifest {
  version: string
  is_test: string | number
}

export const isTest = (flag: string | number) => Number(flag) === 1

export function endpointRecord(settings: Settings, { is_test, version }: Manifest): EndpointRecord {
  const testing = isTest(is_test)
  const addresses = testing ? settings.test : settings.production
  const chosen: EndpointSet = {
    ...addresses,
    article: addresses.LoginForIm,
    houses_is: addresses.baseUrl,
    mode_room: addresses.baseUrl,
    city_list: addresses.homeUrl,
    build_company: addresses.homeUrl,
    recharge_url: `${addresses.homeUrl}/api`,
    brand_url: addresses.buyer_goods_audit,
    download_exe: testing ? `${settings.download_exe}test/` : settings.download_exe,
    launch_url: settings.launch_url,
    attachments: settings.attachments,
    staticFileBase: settings.staticFileBase,
    rongcloud_app_secret: '',
  }
  return {
    production: chosen,
    development: chosen,
    is_test: String(is_test),
    version,
    streaming: settings.streaming,
    internal: settings.internal,
    invoicing: settings.invoicing,
  }
}
