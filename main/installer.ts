/** Where the download server keeps this version's installer. The time keeps caches out of the way. */
export function installerAddress(folder: string, version: string, { platform, arch }: Machine, now = Date.now()) {
  const endings: Partial<Record<NodeJS.Platform, string>> = {
    win32: '.exe',
    linux: arch.includes('64') ? '_win64' : '_win32',
  }
  return `${folder}筑映_${version}${endings[platform] ?? '_mac.dmg'}?${now}`
}

type Machine = Pick<NodeJS.Process, 'platform' | 'arch'>
