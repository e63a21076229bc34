import { platformNumbers } from '#contract/platformNumbers'

/** The platform's roles: their codes, names, and the entries of their work menus below "/chat/". */
interface RoleKind {
  id: number
  name: string
  menu: string
}

const talk = 'message contacts'
const libraries = 'library authoLibrary circleLibrary goodDesign recommendMaterials featuredBrands guangzhouDesign'
const purse = 'personalWallet personalOrder personalPurchased consumption DownloadRecord personal'
const designing = `designProject material participant materialJoin deliveryProject templateroom ProjecPlaza ${libraries} enterprise myUpdate myCollection`

const roles: Record<string, RoleKind> = {
  DESIGNER: {
    id: 3,
    name: '设计师',
    menu: `${talk} ${designing} project project-join myProject projectList?id=1 wholesaleMall servicesMarket myDemand localDemand aiFindGoods ${purse} personalIncome goodsIncome personalWithdraw help`,
  },
  DESIGNER_ADMIN: {
    id: 2,
    name: '设计企业管理员',
    menu: `${talk} designProject templateroom projectList?id=1 ${libraries} enterprise myCollection companyInformation ${purse} help`,
  },
  INDIVIDUAL_MEMBER: {
    id: 4,
    name: '个人会员',
    menu: `${talk} ${designing} wholesaleMall servicesMarket myDemand ${purse} personalIncome personalWithdraw help`,
  },
  USERS: { id: 5, name: '玩家', menu: `message ${libraries} myCollection servicesMarket ${purse} help` },
  CLIENT_MANAGER: {
    id: 6,
    name: '客户经理',
    menu: `${talk} project project-join myclient ${libraries} myCollection ${purse} help`,
  },
  CLOUD_ASSI: {
    id: 7,
    name: '云助理',
    menu: `${talk} participant project-join material materialJoin templateroom ${libraries} enterprise myUpdate myUpload myCollection ${purse} personalIncome help`,
  },
  CLOUD_ADMIN: {
    id: 8,
    name: '云助理管理员',
    menu: `${talk} participant ${libraries} audit myCollection ${purse} help`,
  },
  SHIZHUANG_GUWEN: {
    id: 9,
    name: '试装顾问',
    menu: `${talk} designProject myclient deliveryProject templateroom ${libraries} enterprise myCollection wholesaleMall myDemand orderAudit ${purse} goodsIncome help`,
  },
  SMALL_ADMIN: {
    id: 10,
    name: '小店管理员',
    menu: `${talk} ${designing} projectList?id=4 wholesaleMall servicesMarket myDemand localDemand orderAudit aiFindGoods ${purse} goodsIncome personalWithdraw businessNotes companyInformation activityManagement help`,
  },
  BUSS_DISTRICT_ADMINS: {
    id: 11,
    name: '商圈圈主',
    menu: `${talk} projectList?id=2 ProjecPlaza templateroom ${libraries} estatetManagement buildingManage operationNum businessNotes companyInformation activityManagement ${purse} help`,
  },
  AIRGUARD: {
    id: 12,
    name: '内容运营',
    menu: `${talk} ${libraries} businessNotes activityManagement operationNum ${purse} help`,
  },
  SUPPLIER_ADMIN: {
    id: 13,
    name: '品牌商管理员',
    menu: `${talk} ${libraries} enterprise myUpdate myCollection procurementDemand brandAuthorization productImport aiProductLibrary aiProductList serviceManagement companyInformation ${purse} personalIncome personalWithdraw help`,
  },
  PROCURE_ADMIN: {
    id: 14,
    name: '小店伙伴',
    menu: `${talk} designProject templateroom ${libraries} myUpdate wholesaleMall myDemand localDemand aiFindGoods procurementDemand ${purse} companyInformation help`,
  },
  SYSTEM_ADMIN: {
    id: 1,
    name: '平台管理员',
    menu: `${talk} projectList?id=3 ${libraries} audit myProject buildingManage estatetManagement operationNum labelManage serviceManagement activityManagement platformTest personalInvoiceAudit personalBalance personalWithdraw ${purse} help`,
  },
  VISITOR: { id: 15, name: '体验用户', menu: '' },
}

export const roleKind = (code: string): RoleKind => roles[code] ?? { id: 0, name: code, menu: '' }

export const roleNames = () => Object.entries(roles).map(([code, { id, name }]) => ({ id, code, name }))

export const allowedPaths = (code: string) =>
  new Set(
    roleKind(code)
      .menu.split(' ')
      .map((entry) => `/chat/${entry}`),
  )

/** The platform's own assistants, whom every delivered project keeps: one for each set of services. */
export const sharedAssistants = ['0', '1'].map((is_test) => platformNumbers(is_test).commonAssistant)

/** Answers for the platform itself. */
export const { customerService } = platformNumbers('0')
