import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { ElementPlusResolver } from 'unplugin-vue-components/resolvers'
import Components from 'unplugin-vue-components/vite'
import ElementPlus from 'unplugin-element-plus/vite'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import manifest from './package.json' with { type: 'json' }
import settings from './settings.json' with { type: 'json' }

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const testing = Boolean(process.env.VITEST)

/**
 * The messaging provider can't be reached from everywhere: local services bring a stand-in for its package along. The
 * settings are those that the application will read.
 */
const set = Number(manifest.is_test) === 1 ? 'test' : 'production'
const { LANXU_SETTINGS } = process.env
const given = LANXU_SETTINGS ? (JSON.parse(readFileSync(LANXU_SETTINGS, 'utf8')) as Partial<typeof settings>) : {}
const { IM } = { ...settings[set], ...given[set] }
const isLocal = ['localhost', '127.0.0.1'].includes(new URL(IM).hostname)
const messaging: Record<string, string> = isLocal ? { '@rongcloud/imlib-next': here('standin/messaging/index.ts') } : {}

/** Met one by one, they would each have the dev server load the page anew. */
const kit = here('node_modules/element-plus/es/components')
const kitStyles = readdirSync(kit)
  .map((part) => `element-plus/es/components/${part}/style/css`)
  .filter((style) => existsSync(here(`node_modules/${style}.mjs`)))
const lazyPackages = [
  '@wangeditor-next/editor',
  'docx-preview',
  'hucre',
  'jszip',
  'vue-draggable-plus',
  'virtua/vue',
  'ali-oss',
  'modern-screenshot',
  'qrcode.vue',
]

/**
 * The icons stand in one module, and the kit needs some of them for the sign-in form. What the screens take from there
 * comes with the screens, as a module of its own.
 */
const iconsOfScreens: Plugin = {
  name: 'icons-of-screens',
  apply: 'build',
  enforce: 'pre',
  async resolveId(source, importer = '', options) {
    if (source !== '@element-plus/icons-vue' || importer.includes('node_modules')) return undefined
    const module = await this.resolve(source, importer, { ...options, skipSelf: true })
    return module && `${module.id}?screens`
  },
}

/** Workers are bundled by themselves, and `build.license` passes them over. */
const licensesOfWorkers: Plugin = {
  name: 'licenses-of-workers',
  generateBundle(_, bundle) {
    const modules = Object.values(bundle).flatMap((file) => (file.type === 'chunk' ? file.moduleIds : []))
    const packages = new Set(modules.flatMap((id) => /^.*node_modules\/((?:@[^/]+\/)?[^/]+)/.exec(id)?.[1] ?? []))
    for (const name of packages) {
      const folder = here(`node_modules/${name}/`)
      const source = readFileSync(folder + readdirSync(folder).find((file) => file.startsWith('LICENSE'))!)
      this.emitFile({ type: 'asset', fileName: `licenses/${name}.txt`, source })
    }
  },
}

/** The pages. The main process, the bridge and the stand-ins are built by tools/build.mjs. */
export default defineConfig({
  root: here('renderer'),
  base: './',
  publicDir: false,
  resolve: { alias: { '@': here('renderer'), '#contract': here('contract'), ...messaging } },
  plugins: [
    vue(),
    iconsOfScreens,
    // Styles are left out of unit tests: they take seconds and Node can't read them.
    !testing && ElementPlus({}),
    Components({
      dirs: [],
      dts: false,
      resolvers: [ElementPlusResolver({ importStyle: testing ? false : 'css' })],
    }),
  ],
  worker: { plugins: () => [licensesOfWorkers] },
  optimizeDeps: { include: ['element-plus/es', ...kitStyles, ...lazyPackages] },
  build: {
    outDir: here('dist'),
    emptyOutDir: false,
    license: { fileName: 'licenses.md' },
    chunkSizeWarningLimit: 1000,
    // Declaring an operation does nothing: a page takes along only the service modules that it calls.
    rolldownOptions: { treeshake: { moduleSideEffects: [{ test: /renderer\/services\//, sideEffects: false }] } },
  },
})
