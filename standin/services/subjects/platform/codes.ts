import * as v from 'valibot'
import { post } from '../../http/routes'
import { filled } from '../../http/shapes'

/** Loading these takes longer than the services need to start. */
const drawing = () => Promise.all([import('qrcode.vue'), import('vue'), import('vue/server-renderer')])

/** Codes that open a page of the mobile app. */
export default function codes() {
  return [
    post('/api/front/qrcode/get', v.looseObject({ path: filled }), async ({ origin, body: { path, ...asked } }) => {
      const query = new URLSearchParams(Object.entries(asked).map(([name, value]) => [name, String(value)]))
      const [{ QrcodeSvg }, { createSSRApp, h }, { renderToString }] = await drawing()
      const address = `${origin}/mobile/${path}?${query}`
      // No phone can follow a code that leads to this computer.
      console.log(`To be opened in a browser: ${address}`)
      const code = h(QrcodeSvg, { value: address, size: 280, margin: 2, level: 'M' })
      const picture = await renderToString(createSSRApp({ render: () => code }))
      return { code: `data:image/svg+xml;base64,${Buffer.from(picture).toString('base64')}` }
    }),
  ]
}
