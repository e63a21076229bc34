/** What decides on the buttons beside goods. */
export interface Standing {
  /** The user works in a small shop. */
  smallShop: boolean
  /** Goods come from a library that charges for them, from one that belongs to the user's companies, or from elsewhere. */
  library?: 'charging' | 'own'
  /** The goods are among the assets of the user or their organisation. */
  owned: boolean
  /** The user has bought them. */
  bought: boolean
  price?: number
  /** They exist in the companion client, and are a whole scheme there. */
  model: boolean
  scheme: boolean
}

/** What the page of goods offers to do with them. */
export function offersFor({ smallShop, library, owned, bought, price, model, scheme }: Standing) {
  const own = library === 'own'
  const charging = library === 'charging'
  const paid = Boolean(price)
  const free = smallShop || own || !paid
  return {
    project: smallShop || own || price === 0 || (scheme ? !charging || owned : model),
    /** Nobody gets the files of goods that they have to pay for. */
    payFirst: charging && !owned && paid,
    buy: !smallShop && charging && !owned && paid,
    create: scheme && (free || bought),
    download: !scheme && (own || model),
    refer: scheme && (free || (bought && model)),
    preview: scheme,
  }
}
