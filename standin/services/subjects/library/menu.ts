/*
 * Holds the menu entries for libraries and downloads as plain data, grouped under the heading they
 * stand below. An entry joins a page's name in `to` with its label, its icon and the roles it is
 * meant for.
 */
import type { Menu } from '../account/menus'
import { members, selling } from '../account/roles'

/**
 * Roles are one text with spaces between them, so an entry can append more of them. Whoever is
 * added here gains both entries that build on it, 企业库 and 我的收藏.
 */
const designing = 'DESIGNER INDIVIDUAL_MEMBER SMALL_ADMIN CLOUD_ASSI SUPPLIER_ADMIN'

/**
 * Some entries share an icon, so only `to` tells them apart.
 */
export const menu: Menu = {
  资源库: [
    { to: 'library', name: '公共库', icon: 'Menu-gongongku', roles: members, tagIdList: '1154' },
    {
      to: 'enterprise',
      name: '企业库',
      icon: 'Menu-pinpaiku',
      roles: `${designing} DESIGNER_ADMIN SHIZHUANG_GUWEN`,
    },
    { to: 'authoLibrary', name: '品牌库', icon: 'Menu-pinpaiku', roles: members },
    { to: 'circleLibrary', name: '商圈社区', icon: 'Menu-shequ', roles: members },
    { to: 'goodDesign', name: '优秀设计', icon: 'Menu-youxiusheji', roles: members },
    { to: 'recommendMaterials', name: '推荐素材', icon: 'Menu-tuijiansucai', roles: members },
    { to: 'featuredBrands', name: '精选品牌', icon: 'Menu-jingxuanpinpai', roles: members },
    { to: 'guangzhouDesign', name: '广州设计周', icon: 'Menu-guangzhoushejizhou', roles: members },
    {
      to: 'myUpdate',
      name: '我的上传',
      icon: 'Menu-wodeshangchuan',
      roles: selling,
      tagIdList: '1154',
    },
    { to: 'myUpload', name: '上传管理', icon: 'Menu-wodeshangchuan', roles: 'CLOUD_ASSI' },
    {
      to: 'myCollection',
      name: '我的收藏',
      icon: 'Menu-shoucang',
      roles: `${designing} DESIGNER_ADMIN USERS CLIENT_MANAGER CLOUD_ADMIN SHIZHUANG_GUWEN`,
    },
    { to: 'audit', name: '素材审核', icon: 'Menu-sucaishenhe', roles: 'CLOUD_ADMIN SYSTEM_ADMIN' },
  ],
  资产: [{ to: 'DownloadRecord', name: '下载记录', icon: 'Menu-yigousucai', roles: members }],
}
