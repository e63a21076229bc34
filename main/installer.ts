/** By which systems know the installed application. */
export const applicationId = 'com.lanxu.workbench'

type Machine = Pick<NodeJS.Process, 'platform' | 'arch'>

/** The name by which the download server offers a version's installer. */
export function installerName(version: string, { platform, arch }: Machine) {
  const linux = arch.includes('64') ? '_win64' : '_win32'
  const ending = { win32: '.exe', linux }[platform as string] ?? '_mac.dmg'
  return `筑映_${version}${ending}`
}

/** The time keeps caches out of the way. */
export const installerAddress = (folder: string, version: string, machine: Machine, now = Date.now()) =>
  `${folder}${installerName(version, machine)}?${now}`
