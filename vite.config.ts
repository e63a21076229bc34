import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { ElementPlusResolver } from 'unplugin-vue-components/resolvers'
import Components from 'unplugin-vue-components/vite'
import ElementPlus from 'unplugin-element-plus/vite'
import { defineConfig } from 'vitest/config'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const testing = Boolean(process.env.VITEST)

/** The pages. The main process, the bridge and the stand-ins are built by tools/build.mjs. */
export default defineConfig({
  root: here('renderer'),
  base: './',
  publicDir: false,
  resolve: { alias: { '@': here('renderer'), '#contract': here('contract') } },
  plugins: [
    vue(),
    // Styles are left out of unit tests: they take seconds and Node can't read them.
    !testing && ElementPlus({}),
    Components({
      dirs: [],
      dts: false,
      resolvers: [ElementPlusResolver({ importStyle: testing ? false : 'css' })],
    }),
  ],
  build: { outDir: here('dist'), emptyOutDir: false, chunkSizeWarningLimit: 1000 },
})
