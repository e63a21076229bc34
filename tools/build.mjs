import { cp, rm } from 'node:fs/promises'
import { builtinModules } from 'node:module'
import { fileURLToPath } from 'node:url'
import { build as viteBuild } from 'vite'

const root = fileURLToPath(new URL('..', import.meta.url))
const alias = { '#contract': `${root}contract` }
const quiet = { configFile: false, root, logLevel: 'warn', resolve: { alias }, publicDir: false }

/** A program for Node, in one file. `bundled` takes its packages in, with their licences, so that it runs without node_modules. */
const nodeProgram = (entry, file, { bundled = false, outDir = 'dist-standin' } = {}) => ({
  ...quiet,
  build: {
    ssr: entry,
    outDir,
    emptyOutDir: false,
    license: bundled && { fileName: `licenses.${file.split('.')[0]}.md` },
    target: 'node20',
    sourcemap: true,
    rolldownOptions: {
      external: ['electron'],
      output: { format: file.endsWith('.cjs') ? 'cjs' : 'esm', entryFileNames: file, codeSplitting: false },
    },
  },
  ssr: { noExternal: bundled ? true : undefined },
})

/** Runs in the page's sandbox, where `electron` is the only module. */
const preload = {
  ...quiet,
  build: {
    outDir: 'dist',
    emptyOutDir: false,
    lib: { entry: 'preload/start.ts', formats: ['cjs'], fileName: () => 'preload.cjs' },
    rolldownOptions: { external: ['electron', ...builtinModules] },
  },
}

/** A script that pages load by itself. */
const pageScript = (entry, name, outDir = 'dist-standin') => ({
  ...quiet,
  build: { outDir, emptyOutDir: false, lib: { entry, formats: ['iife'], name, fileName: () => `${name}.js` } },
})

const parts = {
  main: () => viteBuild(nodeProgram('main/start.ts', 'main.cjs', { bundled: true, outDir: 'dist' })),
  preload: () => viteBuild(preload),
  pages: () => viteBuild({ configFile: `${root}vite.config.ts`, logLevel: 'warn' }),
  static: () =>
    Promise.all([
      cp(`${root}static`, `${root}dist/static`, { recursive: true }),
      viteBuild(pageScript('renderer/cloud/stream/streamToken.ts', 'streamToken', 'dist/static/SDK')),
      // Some antivirus programs take it away. Only bringing the companion client's window to the front needs it.
      cp(`${root}node_modules/nircmd/nircmd.exe`, `${root}resources/nircmd.exe`).catch(({ message }) =>
        console.warn(`Built without nircmd.exe: ${message}`),
      ),
    ]),
  desktop: () =>
    Promise.all([
      viteBuild(nodeProgram('standin/desktop/run.ts', 'desktop.cjs')),
      viteBuild(pageScript('standin/desktop/page/start.ts', 'desktopPage')),
    ]),
  services: () =>
    Promise.all([
      viteBuild(nodeProgram('standin/services/run.ts', 'services.mjs')),
      viteBuild(pageScript('standin/streaming/sdk.ts', 'streaming')),
    ]),
}

// Builds the parts named, or everything anew.
const named = process.argv.slice(2)
if (!named.length) await rm(`${root}dist`, { recursive: true, force: true })
await Promise.all((named.length ? named : Object.keys(parts)).map((name) => parts[name]()))
