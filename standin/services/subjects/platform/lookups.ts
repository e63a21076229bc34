/*
 * Serves the items of a dictionary by its code, under both the front and the admin prefix; one
 * route includes disabled items, the other leaves them out.
 */
import { get } from '../../http/routes'
import type { World } from '../../world'

/** Dictionaries. */
export default function lookups({ dictionary }: World) {
  const items = (code: string, all: boolean) =>
    dictionary
      .where((item) => item.code === code && (all || item.enabled))
      .map(({ id, label, text, value }) => ({ id, label, text, title: label, value }))
  return ['/api/front', '/api/admin'].flatMap((service) => [
    get(`${service}/dict/getDictItems/:code`, (call) => items(call.text('code'), true)),
    get(`${service}/dict/getEnableDictItems/:code`, (call) => items(call.text('code'), false)),
  ])
}
