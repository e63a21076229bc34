import type { WorkMenu } from '#contract/records/account'

/** Every entry that a work menu can hold, by group: route, name, icon and the tags of its tutorials. */
const catalogue: Record<string, [component: string, name: string, icon?: string, tagIdList?: string][]> = {
  沟通: [
    ['/chat/message', '消息', 'Menu-01xiaoxi'],
    ['/chat/contacts', '通讯录', 'Menu-tongxunlu'],
  ],
  项目: [
    ['/chat/designProject', '我的项目', 'Menu-kehuxiangmu', '1204'],
    ['/chat/participant', '参与项目', 'Menu-canyuxiangmu'],
    ['/chat/myclient', '我的客户', 'Menu-kehuxiangmu'],
    ['/chat/deliveryProject', '交付项目', 'Menu-canyuxiangmu'],
    ['/chat/project', '项目列表', 'Menu-kehuxiangmu'],
    ['/chat/project-join', '协作项目', 'Menu-canyuxiangmu'],
    ['/chat/myProject', '项目工作区', 'Menu-kehuxiangmu'],
    ['/chat/material', '素材项目', 'Menu-kehuxiangmu'],
    ['/chat/materialJoin', '参与的素材项目', 'Menu-canyuxiangmu'],
    ['/chat/templateroom', '楼盘样板间', 'Menu-yangbanjianshenhe', '1204,1154'],
    ['/chat/ProjecPlaza', '项目广场', 'Menu-xiangmuguangchang'],
    ['/chat/projectList?id=1', '企业项目', 'Menu-xiangmuguangchang'],
    ['/chat/projectList?id=2', '商圈项目', 'Menu-xiangmuguangchang'],
    ['/chat/projectList?id=3', '平台项目', 'Menu-xiangmuguangchang'],
    ['/chat/projectList?id=4', '门店项目', 'Menu-xiangmuguangchang'],
  ],
  资源库: [
    ['/chat/library', '公共库', 'Menu-gongongku', '1154'],
    ['/chat/enterprise', '企业库', 'Menu-pinpaiku'],
    ['/chat/authoLibrary', '品牌库', 'Menu-pinpaiku'],
    ['/chat/circleLibrary', '商圈社区', 'Menu-shequ'],
    ['/chat/goodDesign', '优秀设计', 'Menu-youxiusheji'],
    ['/chat/recommendMaterials', '推荐素材', 'Menu-tuijiansucai'],
    ['/chat/featuredBrands', '精选品牌', 'Menu-jingxuanpinpai'],
    ['/chat/guangzhouDesign', '广州设计周', 'Menu-guangzhoushejizhou'],
    ['/chat/myUpdate', '我的上传', 'Menu-wodeshangchuan', '1154'],
    ['/chat/myUpload', '上传管理', 'Menu-wodeshangchuan'],
    ['/chat/myCollection', '我的收藏', 'Menu-shoucang'],
    ['/chat/audit', '素材审核', 'Menu-sucaishenhe'],
  ],
  市场: [
    ['/chat/wholesaleMall', '批发商城', 'Menu-sucaijiaoyiguanli'],
    ['/chat/servicesMarket', '服务市场', 'Menu-fuwushichang'],
    ['/chat/myDemand', '我的需求', 'Menu-wodedingdan'],
    ['/chat/localDemand', '本地需求', 'Menu-wodedingdan'],
    ['/chat/orderAudit', '下单评审', 'Menu-wodedingdan'],
    ['/chat/aiFindGoods', 'AI找货', 'Menu-tuijiansucai'],
    ['/chat/procurementDemand', '找货需求', 'Menu-wodedingdan'],
  ],
  资产: [
    ['/chat/personalWallet', '我的钱包', 'Menu-wodeqianbao'],
    ['/chat/personalIncome', '素材收益', 'Menu-shuzizichanshouyi'],
    ['/chat/goodsIncome', '好物收益', 'Menu-shuzizichanshouyi'],
    ['/chat/personalOrder', '素材订单', 'Menu-wodedingdan'],
    ['/chat/personalPurchased', '已购素材', 'Menu-yigousucai'],
    ['/chat/personalWithdraw', '数字资产佣金', 'Menu-shuzizichanshouyi'],
    ['/chat/personalInvoiceAudit', '数字资产发票', 'Menu-wodedingdan'],
    ['/chat/personalBalance', '平台结余', 'Menu-pingtaijieyu'],
    ['/chat/consumption', '云电脑', 'Menu-wodeqianbao'],
    ['/chat/DownloadRecord', '下载记录', 'Menu-yigousucai'],
  ],
  楼盘: [
    ['/chat/estatetManagement', '楼盘管理', 'Menu-loupanguanli'],
    ['/chat/buildingManage', '楼盘审核', 'Menu-loupanguanli'],
    ['/chat/operationNum', '运营号', 'Menu-yunyinghao'],
    ['/chat/businessNotes', '笔记管理', 'Menu-bijiguanli'],
  ],
  管理: [
    ['/chat/companyInformation', '企业信息', 'Menu-tongxunlu'],
    ['/chat/activityManagement', '活动管理', 'Menu-bijiguanli'],
    ['/chat/serviceManagement', '服务管理', 'Menu-fuwushichang'],
    ['/chat/labelManage', '标签管理', 'Menu-bijiguanli'],
    ['/chat/brandAuthorization', '品牌素材授权', 'Menu-pinpaiku'],
    ['/chat/productImport', '产品导入', 'Menu-wodeshangchuan'],
    ['/chat/aiProductLibrary', 'AI产品库', 'Menu-sucaijiaoyiguanli'],
    ['/chat/aiProductList', 'AI产品列表', 'Menu-sucaijiaoyiguanli'],
    ['/chat/platformTest', '账号查询', 'Menu-tongxunlu'],
  ],
  学习: [['/chat/help', '我的学习', 'Menu-xuexizhongxin', '1204']],
  我的: [['/chat/personal', '个人中心', 'Menu-tongxunlu']],
}

/** The whole tree, reduced to the entries that a role may open. */
export function workMenus(allowed: ReadonlySet<string>): WorkMenu[] {
  return Object.entries(catalogue)
    .map(([name, entries], group) => ({
      id: (group + 1) * 100,
      name,
      childList: entries.flatMap(([component, name, icon, tagIdList], index) =>
        allowed.has(component) ? [{ id: (group + 1) * 100 + index + 1, name, icon, component, tagIdList }] : [],
      ),
    }))
    .filter(({ childList }) => childList.length)
}
