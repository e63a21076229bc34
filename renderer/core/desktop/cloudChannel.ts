/**
 * Windows of this computer tell each other here when a rented one begins and ends. A window has one handler: the latest
 * installed one alone hears.
 */
type CloudMessage = 'close-yun-win' | { type: 'cloud-game-close'; cid: string } | { type: 'close-yun-win-callback' }

type Handler = (event: MessageEvent<CloudMessage>) => unknown

let handle: Handler = () => {}
let connection: BroadcastChannel | undefined
function connected() {
  if (connection) return connection
  connection = new BroadcastChannel('yun-game-channel')
  connection.addEventListener('message', (event) => handle(event))
  return connection
}

export function postCloudChannelMessage(message: CloudMessage) {
  // oxlint-disable-next-line unicorn/require-post-message-target-origin -- Only windows have one to name.
  connected().postMessage(message)
}

export function onCloudChannelMessage(handler: Handler) {
  handle = handler
  connected()
}
