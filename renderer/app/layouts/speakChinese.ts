import { provideGlobalConfig } from 'element-plus'
import zhCn from 'element-plus/es/locale/lang/zh-cn'

/** The control kit's own words, such as those of its pagers, in Chinese: for the frames' screens and for all dialogs. */
export const speakChinese = () => provideGlobalConfig({ locale: zhCn }, undefined, true)
