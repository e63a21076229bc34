import type { Component } from 'vue'

/** Names of the control kit's former icon font that follow no rule, with the icons that took their place. */
const renamed: Record<string, string> = {
  'star-off': 'Star',
  'star-on': 'StarFilled',
  'edit-outline': 'EditPen',
  upload2: 'Upload',
  error: 'CircleCloseFilled',
  date: 'Calendar',
  time: 'Clock',
  mobile: 'Cellphone',
  'mobile-phone': 'Iphone',
  'bank-card': 'CreditCard',
  info: 'InfoFilled',
  question: 'QuestionFilled',
  warning: 'WarningFilled',
  success: 'SuccessFilled',
  remove: 'RemoveFilled',
  'circle-plus': 'CirclePlusFilled',
  phone: 'PhoneFilled',
  picture: 'PictureFilled',
  more: 'MoreFilled',
  'picture-outline-round': 'PictureRounded',
  's-order': 'List',
  's-custom': 'Avatar',
  's-data': 'Histogram',
  's-marketing': 'TrendCharts',
  's-finance': 'Money',
  's-claim': 'Stamp',
  's-cooperation': 'Connection',
  's-release': 'Upload',
  's-unfold': 'Expand',
}

const toPascalCase = (name: string) => name.replace(/(?:^|-)(\w)/g, (_, letter: string) => letter.toUpperCase())

/** The icon that the control kit once drew for a name such as "s-tools"; nothing for an unknown name. */
export async function findKitIcon(name: string): Promise<Component | undefined> {
  // A copy of the whole set that loads with the first such icon. The main one would bring it into the entry page.
  const { icons }: { icons: Record<string, Component> } = await import('@element-plus/icons-vue/global')
  const plain = toPascalCase(name.replace(/^s-|-(solid|outline|\d)$/g, ''))
  const filled = /^s-|-solid$/.test(name) ? icons[`${plain}Filled`] : undefined
  return icons[renamed[name] ?? ''] ?? filled ?? icons[plain]
}
