import { randomBytes } from 'node:crypto'
import { join } from 'node:path'
import type { CommonReply } from '#contract/records/chat'
import { Tokens } from '../http/tokens'
import type { Stored } from '../store/collection'
import { Store } from '../store/store'
import type { ArticleRecord, NoticeRecord, ProjectTask } from './articles'
import type { Group, Message, Thread } from './chat'
import type { Estate } from './estates'
import type { Brand, DictEntry } from './lookups'
import type { Banner, Bond, CartEntry, Category, GoodsFile, Material, Note, Product, ServiceOffer, Tag } from './market'
import type { Bill, Disk, Payment, Stream, Wallet } from './money'
import { firstUserId, type Account, type District, type Org, type User } from './people'
import { lastProjectId, type ProjectRecord, type Review, type Selection, type ShowFlatRecord } from './projects'

interface Secret extends Stored {
  text: string
}

/** A launch id that was handed out. */
interface Launch extends Stored {
  projectId: number
  userId: number
}

/** A part of the seed that was laid out. */
interface Seeded extends Stored {
  name: string
}

/** Everything the platform knows, behind all of its endpoints. */
export function openWorld(folder: string) {
  const store = new Store(join(folder, 'world.jsonl'))
  const secrets = store.collection<Secret>('secrets')
  const { text } = secrets.get(1) ?? secrets.add({ text: randomBytes(32).toString('hex') })
  return {
    store,
    files: join(folder, 'files'),
    tokens: new Tokens(text),
    seeded: store.collection<Seeded>('seeded'),
    accounts: store.collection<Account>('accounts'),
    users: store.collection<User>('users', firstUserId),
    orgs: store.collection<Org>('orgs'),
    districts: store.collection<District>('districts'),
    brands: store.collection<Brand>('brands'),
    dictionary: store.collection<DictEntry>('dictionary'),
    articles: store.collection<ArticleRecord>('articles', 2000),
    notices: store.collection<NoticeRecord>('notices'),
    estates: store.collection<Estate>('estates'),
    projects: store.collection<ProjectRecord>('projects', 10001),
    showFlats: store.collection<ShowFlatRecord>('showFlats', lastProjectId + 1),
    reviews: store.collection<Review>('reviews'),
    selected: store.collection<Selection>('selected'),
    launches: store.collection<Launch>('launches'),
    tasks: store.collection<ProjectTask>('tasks'),
    categories: store.collection<Category>('categories'),
    materials: store.collection<Material>('materials', 30001),
    goodsFiles: store.collection<GoodsFile>('goodsFiles'),
    products: store.collection<Product>('products', 50001),
    cart: store.collection<CartEntry>('cart'),
    notes: store.collection<Note>('notes'),
    tags: store.collection<Tag>('tags'),
    services: store.collection<ServiceOffer>('services'),
    banners: store.collection<Banner>('banners'),
    bonds: store.collection<Bond>('bonds'),
    wallets: store.collection<Wallet>('wallets'),
    bills: store.collection<Bill>('bills'),
    payments: store.collection<Payment>('payments', 800001),
    streams: store.collection<Stream>('streams'),
    disks: store.collection<Disk>('disks'),
    groups: store.collection<Group>('groups'),
    messages: store.collection<Message>('messages'),
    threads: store.collection<Thread>('threads'),
    replies: store.collection<CommonReply>('replies'),
  }
}

export type World = ReturnType<typeof openWorld>
