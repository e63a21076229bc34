import { bucket } from '../../files/objectStorage'
import { issueKeys, region } from '../../files/storageKeys'
import { here } from '../../http/addresses'
import { get } from '../../http/routes'
import type { World } from '../../world'

/** Temporary credentials of the object storage, for the caller's own folder. */
export default ({ tokens }: World) => [
  get('/api/getUploadParam/:type', async ({ me }) => ({
    region,
    endpoint: here,
    bucket,
    filePrefix: `u${me.id}/${new Date().toISOString().slice(0, 10)}`,
    ...(await issueKeys(tokens, me.id)),
  })),
]
