import { copyFileSync } from 'node:fs'
import { dirname, extname, join } from 'node:path'
import type { Configuration } from 'electron-builder'
import manifest from './package.json'
import { applicationId, installerName } from './main/installer'

const platforms: Record<string, NodeJS.Platform> = { '.exe': 'win32', '.deb': 'linux', '.dmg': 'darwin' }

/** How the application is packed and installed: `npm run package`. */
const config: Configuration = {
  productName: '岚序筑映',
  appId: applicationId,
  directories: { output: 'build', buildResources: 'build/icons' },
  // Plain files, which a hot update can replace. All packages are built into them.
  asar: false,
  npmRebuild: false,
  files: ['dist', 'settings.json', '!**/*.map', '!node_modules'],
  extraFiles: ['resources'],
  protocols: { name: '岚序筑映', schemes: ['lxu'] },
  // The running application names its feed itself.
  publish: { provider: 'generic', url: 'http://127.0.0.1/' },
  win: {
    target: 'nsis',
    icon: 'build/icons/icon.png',
    requestedExecutionLevel: 'highestAvailable',
    signExts: ['.dll'],
    signtoolOptions: { signingHashAlgorithms: ['sha256'], certificateSha1: process.env.SIGNING_CERTIFICATE },
  },
  nsis: {
    oneClick: false,
    perMachine: true,
    allowElevation: true,
    allowToChangeInstallationDirectory: true,
    runAfterFinish: true,
    createDesktopShortcut: 'always',
    include: 'build/icons/installer.nsh',
    artifactName: '${productName}_${version}.${ext}',
  },
  // The disk image is for people, the archive for the updater; both for every Mac, whichever chip packs them.
  mac: {
    target: ['dmg', 'zip'].map((target) => ({ target, arch: 'universal' })),
    icon: 'build/icons/icon.icns',
  },
  dmg: {
    contents: [
      { x: 130, y: 150, type: 'file' },
      { x: 410, y: 150, type: 'link', path: '/Applications' },
    ],
  },
  // A Debian package names one.
  extraMetadata: { homepage: 'https://lanxu.example' },
  linux: { target: 'deb', icon: 'build/icons', category: 'Graphics', maintainer: 'Lanxu <desktop@lanxu.example>' },
  /** The download address of an installer bears a shorter name. */
  afterAllArtifactBuild: ({ artifactPaths }) =>
    artifactPaths.flatMap((path) => {
      const platform = platforms[extname(path)]
      if (!platform) return []
      const copy = join(dirname(path), installerName(manifest.version, { platform, arch: 'x64' }))
      copyFileSync(path, copy)
      return copy
    }),
}

export default config
