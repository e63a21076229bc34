import { session } from 'electron'
import { isApplicationPage, isStreamingPage } from './pages'

type Check = NonNullable<Parameters<Electron.Session['setPermissionCheckHandler']>[0]>
type Permission = Parameters<Check>[1]

/** What pages may use of the computer. No screen needs the rest, such as camera, microphone and location. */
const anyPage: Permission[] = ['fullscreen', 'clipboard-sanitized-write']
const applicationPage: Permission[] = [
  // Pictures and texts to search for.
  'clipboard-read',
  // The platform's services may stand in the same building.
  'local-network',
  'local-network-access',
  'loopback-network',
]
const streamingPage: Permission[] = ['automatic-fullscreen', 'keyboardLock', 'pointerLock']

export const mayUse = (permission: Permission, url: string) =>
  anyPage.includes(permission) ||
  (isApplicationPage(url) && applicationPage.includes(permission)) ||
  (isStreamingPage(url) && streamingPage.includes(permission))

/** Some uses only check, others ask first. Once the application is ready. */
export function limitPermissions() {
  const { defaultSession } = session
  defaultSession.setPermissionRequestHandler((_page, permission, decide, { requestingUrl }) =>
    decide(mayUse(permission, requestingUrl)),
  )
  defaultSession.setPermissionCheckHandler((_page, permission, origin, { requestingUrl = `${origin}/` }) =>
    mayUse(permission, requestingUrl),
  )
}
