/*
 * Describes the project section of the menu as plain data: each entry pairs a target with the
 * roles it is meant for, written as names separated by spaces. Several targets can share one page
 * and differ only in the query behind it.
 */
import type { Menu } from '../account/menus'

/**
 * Goes into template strings with a space after it; without that space its last role and the next
 * name would run together into one unknown role.
 */
const designing = 'DESIGNER INDIVIDUAL_MEMBER SMALL_ADMIN'

/**
 * The numbers in `projectList?id=1` to `4` are also used outside the menu: overseenProjects looks
 * for these paths among those a role is allowed, so both have to keep the same numbering.
 */
export const menu: Menu = {
  项目: [
    {
      to: 'designProject',
      name: '我的项目',
      icon: 'Menu-kehuxiangmu',
      roles: `${designing} DESIGNER_ADMIN SHIZHUANG_GUWEN PROCURE_ADMIN`,
      tagIdList: '1204',
    },
    {
      to: 'participant',
      name: '参与项目',
      icon: 'Menu-canyuxiangmu',
      roles: `${designing} CLOUD_ASSI CLOUD_ADMIN`,
    },
    { to: 'myclient', name: '我的客户', icon: 'Menu-kehuxiangmu', roles: 'CLIENT_MANAGER SHIZHUANG_GUWEN' },
    { to: 'deliveryProject', name: '交付项目', icon: 'Menu-canyuxiangmu', roles: `${designing} SHIZHUANG_GUWEN` },
    { to: 'project', name: '项目列表', icon: 'Menu-kehuxiangmu', roles: 'DESIGNER CLIENT_MANAGER' },
    { to: 'project-join', name: '协作项目', icon: 'Menu-canyuxiangmu', roles: 'DESIGNER CLIENT_MANAGER CLOUD_ASSI' },
    { to: 'myProject', name: '项目工作区', icon: 'Menu-kehuxiangmu', roles: 'DESIGNER SYSTEM_ADMIN' },
    { to: 'material', name: '素材项目', icon: 'Menu-kehuxiangmu', roles: `${designing} CLOUD_ASSI` },
    { to: 'materialJoin', name: '参与的素材项目', icon: 'Menu-canyuxiangmu', roles: `${designing} CLOUD_ASSI` },
    {
      to: 'templateroom',
      name: '楼盘样板间',
      icon: 'Menu-yangbanjianshenhe',
      roles: `${designing} DESIGNER_ADMIN CLOUD_ASSI SHIZHUANG_GUWEN BUSS_DISTRICT_ADMINS PROCURE_ADMIN`,
      tagIdList: '1204,1154',
    },
    {
      to: 'ProjecPlaza',
      name: '项目广场',
      icon: 'Menu-xiangmuguangchang',
      roles: `${designing} BUSS_DISTRICT_ADMINS`,
    },
    { to: 'projectList?id=1', name: '企业项目', icon: 'Menu-xiangmuguangchang', roles: 'DESIGNER DESIGNER_ADMIN' },
    { to: 'projectList?id=2', name: '商圈项目', icon: 'Menu-xiangmuguangchang', roles: 'BUSS_DISTRICT_ADMINS' },
    { to: 'projectList?id=3', name: '平台项目', icon: 'Menu-xiangmuguangchang', roles: 'SYSTEM_ADMIN' },
    { to: 'projectList?id=4', name: '门店项目', icon: 'Menu-xiangmuguangchang', roles: 'SMALL_ADMIN' },
  ],
}
