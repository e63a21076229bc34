/**
 * What a deployment decides. `settings.json` at the application's root holds these values; a file named by the
 * environment variable `LANXU_SETTINGS` replaces single ones of them. Out of the box all addresses lead to the local
 * services.
 */
export interface Settings {
  /** The endpoint sets; the manifest's `is_test` chooses between them. */
  test: ServiceAddresses
  production: ServiceAddresses
  /** Folder of installers and of the update feed, with a trailing "/". The test set uses its sub-folder "test/". */
  download_exe: string
  /** The companion client's launch service. */
  launch_url: string
  /** Folder of the goods' attachments in the object storage, without a trailing "/". */
  attachments: string
  /** What the addresses of uploaded pictures begin with, without a trailing "/". */
  staticFileBase: string
  /**
   * Further origins whose answers pages may read: object storage, client downloads, messaging. Albums are stored at
   * the bucket's own host, `https://<bucket>.<endpoint>`.
   */
  hosts: string[]
  /** What streams rented computers. */
  streaming: Streaming
  /** The platform's own people: their accounts, and the code that opens what only they may use. */
  internal: Internal
  /** Whom companies make their invoices out to when they have money paid out. */
  invoicing: Invoicing
  /** Port of the main process's own small server, on 127.0.0.1. */
  BuiltInServerPort: number
  /** Folder with `update-config.json` and the archive, and the key of the archive's digest. No key: no hot update. */
  hotUpdate: { address: string; key: string }
  /** Folder of the companion client's archive, and the archive's SHA-256. Without that, the address must be https. */
  companion: { address: string; digest: string }
  /** What a rented cloud PC is recognised by, and the drive that keeps its user data. */
  cloudPc: { marker: string; drive: string }
}

export interface Internal {
  accounts: string[]
  code: string
}

export interface Invoicing {
  companyName: string
  taxNumber: string
  address: string
  phone: string
  bankName: string
  bankAccount: string
  bankNumber: string
}

export interface Streaming {
  /** The provider's script, which runs in the cloud windows alone. */
  script: string
  /** Its stylesheet, with fonts from the same host, and the crypto library that it calls: empty where it has none. */
  style: string
  crypto: string
  /** Origin of a service whose `/__down` answers as many bytes as are asked for. */
  speedTest: string
  /** Who streams where nobody has signed in. */
  testUser: { id: string; token: string }
}

/**
 * Absolute addresses without a trailing slash; the endpoint record derives its further keys from them. The services behind
 * them have to know an order or a payment that comes twice: the browser by itself repeats a call when a connection that has
 * served before breaks off ahead of the answer, and no page can prevent or notice that.
 */
export interface ServiceAddresses {
  /** Messaging service of the platform: users, groups, chat files. */
  IM: string
  /** Admin service: sign-in, articles, dictionaries. */
  LoginForIm: string
  /** Co-design project service. */
  baseUrl: string
  /** Front API: work menus, demands, estates, notes, billing. */
  homeUrl: string
  /** Mall: buyer, store, manager and common API. */
  buyer: string
  buyer_goods: string
  buyer_goods_audit: string
  upload_url: string
  /** Picture search. */
  buyer_update: string
  /** Web front of the wholesale mall. */
  mm_mall_pc: string
  /**
   * Application key at the messaging provider: 13 lower-case letters and digits. There, stored history and "多设备消息同步" are
   * on, unread counts kept by its servers are off, and the list of safe domains is empty.
   */
  rongcloud_app_key: string
}
