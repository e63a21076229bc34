import type { TokenKind } from './tokens'

/** How one of the platform's services knows its callers and where its answers carry what was asked for. */
export interface Service {
  under: string[]
  token: TokenKind
  payload: 'data' | 'result'
}

/** They share one address here, so the path tells them apart. */
const services: Service[] = [
  { under: ['/api/admin/'], token: 'admin', payload: 'data' },
  { under: ['/api/front/'], token: 'login', payload: 'data' },
  { under: ['/codesign/', '/api/getUploadParam/'], token: 'cookie', payload: 'data' },
  {
    under: ['/user/', '/group/', '/commonreply/', '/specmsg/', '/api/uploadFile'],
    token: 'cookie',
    payload: 'result',
  },
  { under: ['/buyer/', '/picsearch/'], token: 'buyer', payload: 'result' },
  { under: ['/store/', '/common/'], token: 'store', payload: 'result' },
  { under: ['/manager/'], token: 'manager', payload: 'result' },
]

/** Launch service, task service, files: they know no callers. */
const others: Service = { under: [], token: 'none', payload: 'data' }

export const serviceOf = (path: string) =>
  services.find(({ under }) => under.some((start) => path.startsWith(start))) ?? others
