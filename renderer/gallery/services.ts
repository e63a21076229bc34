import axios, { type InternalAxiosRequestConfig } from 'axios'
import ownLogo from '@/components/icons/pictures/logo.svg'
import { storage } from '@/core/storage'
import { answerTo } from './answers'

/** Stores a file in some steps. One with "失败" in its name is refused, one with "慢" stays on its way. */
async function store({ data, onUploadProgress }: InternalAxiosRequestConfig) {
  const file = [...(data as FormData).values()].find((value) => value instanceof File)!
  for (let progress = 0; progress <= 1; progress += 0.1) {
    onUploadProgress?.({ progress, loaded: progress * file.size, total: file.size, bytes: 0, lengthComputable: true })
    await new Promise((done) => setTimeout(done, 80))
  }
  if (file.name.includes('慢')) await new Promise(() => {})
  if (file.name.includes('失败')) return { code: 500, message: '文件已损坏' }
  const url = await new Promise((done) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => done(reader.result))
    reader.readAsDataURL(file)
  })
  return { code: 200, result: url, data: { url, fieldName: url } }
}

/** The gallery stands alone: what the pieces ask the services is answered here. */
export function answerInstead() {
  storage.setRecord('default_img', [{ label: 'EMPTY_IMAGE', value: ownLogo }])
  const endpoints = new Proxy({}, { get: () => 'http://gallery' })
  Object.assign(window, {
    desktop: {
      platform: 'linux',
      endpoints: { production: endpoints },
      request: async () => [{ path: 'D:\\VT\\Shot\\客厅.png', content: new Uint8Array(8) }],
      send() {},
      listen: () => () => {},
    },
  })
  axios.defaults.adapter = async (config) => {
    const data = config.data instanceof FormData ? await store(config) : answerTo(config.url, config.params)
    return { data, status: 200, statusText: 'OK', headers: {}, config }
  }
}
