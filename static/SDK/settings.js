/** What streams are tried with by hand. Whoever tries one fills in what the provider has issued. */
const common = {
  testAppChannel: 'lxu',
  testAccessKeyId: '5e9c04b1f83',
  testAccessKey: 'd41a7c90e2b65f38c07e1d9a4b2f6c85',
  testAccessChannel: '000002946',
  testUserId: 'tester01',
  testUserToken: 'testToken',
}

window.settings = {
  /** The provider's script, its stylesheet, and the crypto library that it calls. */
  provider: {
    script: 'http://127.0.0.1:8600/streaming/sdk.js',
    style: 'http://127.0.0.1:8600/streaming/sdk.css',
    crypto: 'http://127.0.0.1:8600/streaming/crypto.js',
  },
  /** `outTime`: half minutes without a movement of the mouse after which the stream stops. */
  computer: { ...common, testPackageName: 'PCCloud4070', outTime: 60 },
  scene: { ...common, testPackageName: 'PCCloud4090', outTime: 1 },
}
