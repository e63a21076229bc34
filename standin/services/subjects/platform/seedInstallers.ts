import { createHash } from 'node:crypto'
import { linkSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { installerName } from '../../../../main/installer'
import manifest from '../../../../package.json'

/** A Debian package that holds nothing but its name: `dpkg-deb --build` of a folder with only a DEBIAN/control. */
const emptyPackage = `
ITxhcmNoPgpkZWJpYW4tYmluYXJ5ICAgMCAgICAgICAgICAgMCAgICAgMCAgICAgMTAwNjQ0ICA0ICAgICAgICAgYAoyLjAKY29udHJvbC50
YXIuZ3ogIDAgICAgICAgICAgIDAgICAgIDAgICAgIDEwMDY0NCAgMjUzICAgICAgIGAKH4sIAAAAAAACA+3RwUrEMBAG4Jz7FPMC293WbRcW
EQWPCoLgPaaz29CYlOmU3ce39qboeqog/B+EGchkDvnztVncZrKrqrlOvtZv+l1dlYYq8wfGQa0QGUlJL839dv9P5WuXokoKC+dfb7c/5l9e
1Z/zL4qyqg1tkP/inqzr7JH3FGw8j6uxb6zySsXbkL2wDD7FPRXZnbjWKzsdZZq1IWSP1kedDsueHj7e0nXDQ6epv51X5Xy2b33gm+yeBye+
13nVs9rYDHRIQtoy+Th9fwgslA5kKfJpak9JuleOrs0MAAAAAAAAAAAAAAAAAAAAAABc8A5eF+A6ACgAAApkYXRhLnRhci5neiAgICAgMCAg
ICAgICAgICAgMCAgICAgMCAgICAgMTAwNjQ0ICA5MSAgICAgICAgYAofiwgAAAAAAAID7cqxCYAwAATAjJIJVISYeZwgEHV/g6WIVqa6a/7h
fxjD76Ymp3Rlc8+Hnpc0h5hCB8e2rzXGUEvZ335fOwAAAAAAAAAAAHR0AvC41bgAKAAACg==`

/** They can be downloaded and run as a real one, and change nothing. Each lies under the name that its updater looks for. */
const installers = [
  { platform: 'linux', feed: 'latest-linux.yml', file: 'setup.deb', read: () => Buffer.from(emptyPackage, 'base64') },
  // The program that runs the services ends at once, since it doesn't know the updater's switches.
  { platform: 'win32', feed: 'latest.yml', file: 'setup.exe', read: () => ownProgram('win32') },
  { platform: 'darwin', feed: 'latest-mac.yml', file: 'setup.zip', read: () => ownProgram('darwin') },
] as const

const ownProgram = (platform: NodeJS.Platform) =>
  process.platform === platform ? readFileSync(process.execPath) : Buffer.from('Not for this system\n')

/**
 * The feed of full updates and its installers. The version that it names is the one that runs: with a higher one in
 * `latest*.yml`, the workbench updates.
 */
export function seedInstallers(folder: string) {
  mkdirSync(folder, { recursive: true })
  for (const { platform, feed, file, read } of installers) {
    const bytes = read()
    const sha512 = createHash('sha512').update(bytes).digest('base64')
    const { version } = manifest
    writeFileSync(join(folder, file), bytes)
    writeFileSync(
      join(folder, feed),
      [`version: ${version}`, 'files:', `  - url: ${file}`, `    sha512: ${sha512}`, `    size: ${bytes.length}`].join(
        '\n',
      ),
    )
    // For whoever downloads it by hand.
    const named = join(folder, installerName(version, { platform, arch: 'x64' }))
    rmSync(named, { force: true })
    linkSync(join(folder, file), named)
  }
}
