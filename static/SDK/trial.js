/** Loads the provider's script and starts one stream; what the two pages have apart comes from them. */
window.trial = async function trial({ access, options, outTime, ...test }) {
  // What is taken out of test here are the settings that a page passes on from settings.js; the
  // provider's addresses come from the global settings, so that script has to run first.
  const { testUserId, testUserToken, testPackageName, testAccessKeyId, testAccessChannel, testAccessKey } = test
  await load(settings.provider)
  Cloudplay.initSDK({
    ...access,
    channelId: testAccessChannel,
    onSceneChanged() {},
    MessageHandler: (message) => console.log('message:', message),
  })
  // The token is awaited while the options are put together, so startSDK runs only once it is
  // there; if making it fails, no stream starts. The page's own options come last and win over
  // those above.
  Cloudplay.startSDK('#example', {
    userinfo: { uId: testUserId, utoken: testUserToken, uType: '0' },
    priority: 0,
    extraId: '',
    noInputTimeout: 60,
    playingtime: 86_400_000,
    configinfo: 'configinfo',
    c_token: await streamToken.generateCToken(
      testUserId,
      testUserToken,
      testPackageName,
      testAccessKeyId,
      testAccessChannel,
      testAccessKey,
    ),
    rotate: false,
    isArchive: false,
    appChannel: test.testAppChannel,
    isFullScreen: true,
    ...options,
  })
  // Half minutes become ticks of one second: an outTime of 60 gives 1800, which is 30 minutes, and
  // 1 gives 30 seconds.
  stopWhenIdle(30 * outTime)

  setTimeout(() => {
    Cloudplay.mediaDevicesResponseNotify('Microphone', { op: 0 })
    Cloudplay.sendMessageToRom('mouse:1:0.15,0.22')
    Cloudplay.fullScreenFn(true)
  }, 4000)
  // Whose window this is may know which instance runs in it, and nobody else.
  setTimeout(() => parent.postMessage({ type: 'webview-message', data: Cloudplay.getCid() }, location.origin), 10_000)
}

async function load({ script, style, crypto }) {
  if (style) document.head.append(Object.assign(document.createElement('link'), { rel: 'stylesheet', href: style }))
  // One after the other, because the provider's script calls the crypto library; an address that
  // is left out is skipped.
  for (const src of [crypto, script].filter(Boolean))
    await new Promise((resolve, reject) => {
      document.head.append(Object.assign(document.createElement('script'), { src, onload: resolve, onerror: reject }))
    })
}

function stopWhenIdle(limit) {
  let count = 0
  window.addEventListener('mousemove', () => (count = 0))
  const timer = setInterval(() => {
    // The count is raised before it is compared, so a limit of 0 never matches and the stream goes
    // on. Clearing the timer makes the stop happen once.
    if (++count !== limit) return
    clearInterval(timer)
    Cloudplay.stopSDK((answer) => console.log('stopSDK callback:', answer))
  }, 1000)
}
