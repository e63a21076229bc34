/*
 * Fills the dictionaries that forms and settings are looked up in, then seeds files, articles and
 * notices. Values are plain text throughout, so lists are packed into them: YUNP_DAY is separated
 * by commas, and YUNP_SIZE is JSON that begins with `{"id":1,"value":50}`. IMPORT_TEMPLATE links
 * to a document that seedFiles writes, so its file name must match the key in `documentFiles`.
 */
import { drawn, here } from '../../http/addresses'
import type { World } from '../../world'
import { seedFiles } from './seedFiles'
import { seedArticles, seedNotices } from './seedReading'

export const after = ['account']

/** Items of a dictionary: label and value, or labels that are looked up by their text too. */
const dictionaries: Record<string, [label: string, value: string][]> = {
  FRONT_DEFAUL: [
    ['EMPTY_IMAGE', drawn('empty/1')],
    ['LXU_LOGO', drawn('logo/1')],
    ['LXU_ICON', drawn('icon/1')],
    ['DEFAUL_AVATAR', drawn('avatars/1')],
    ['SMALL_PARTNER_IMAGE', drawn('rooms/7')],
    ['IMPORT_TEMPLATE', `${here}/files/documents/产品清单填写要求.docx`],
  ],
  SEAHORSE_CLOUD: [
    ['YUN_WELCOME_BACKGROUND', drawn('rooms/3')],
    ['YUNP_DAY', '30,90,180,365'],
    ['YUNP_SIZE', JSON.stringify([50, 100, 200, 500].map((value, index) => ({ id: index + 1, value })))],
  ],
  YUN_COMPUTER: [
    ['YUN_COMPUTER_PKGNAME', 'local.workbench'],
    ['YUN_COMPUTER_APPCHANNEL', 'lxu'],
    ['YUN_COMPUTER_BID', '5e9c04b1f83'],
    ['YUN_COMPUTER_ACCESSKEY', 'd41a7c90e2b65f38c07e1d9a4b2f6c85'],
  ],
  YUN_GAME: [
    ['YUN_GAME_PKGNAME', 'local.scene'],
    ['YUN_GAME_APPCHANNEL', 'lxu'],
    ['YUN_GAME_BID', '5e9c04b1f83'],
    ['YUN_GAME_ACCESSKEY', 'd41a7c90e2b65f38c07e1d9a4b2f6c85'],
  ],
  PRODUCT_CATEGORY: [
    ['沙发', 'SOFA'],
    ['床具', 'BED'],
    ['柜类', 'CABINET'],
    ['桌椅', 'TABLE'],
    ['灯具', 'LAMP'],
    ['瓷砖', 'TILE'],
    ['地板', 'FLOOR'],
    ['窗帘布艺', 'CURTAIN'],
    ['饰品', 'DECOR'],
  ],
  LOCAL_CATEGORY: [
    ['本地设计', 'LOCAL_DESIGNE'],
    ['本地施工', 'LOCAL_SHIGONG'],
    ['本地定制柜', 'LOCAL_CUSTOM'],
    ['本地门窗', 'LOCAL_WINDOW'],
  ],
  ServiceType: [
    ['效果图制作', '1'],
    ['全屋设计', '2'],
    ['量房服务', '3'],
    ['施工监理', '4'],
  ],
}

export function seed(world: World) {
  for (const [code, items] of Object.entries(dictionaries)) {
    // The label is stored as the text too, which lets an item be found by either. All start
    // enabled, so both dictionary routes return them.
    for (const [label, value] of items) world.dictionary.add({ code, label, text: label, value, enabled: true })
  }
  seedFiles(world)
  seedArticles(world)
  seedNotices(world)
}
