import '@/components/styles'
import { VueQueryPlugin } from '@tanstack/vue-query'
import { provideGlobalConfig } from 'element-plus'
import zhCn from 'element-plus/es/locale/lang/zh-cn'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { entrances } from '@/account'
import { svgIconContext } from '@/components/icons/sprite'
import { askDesktop } from '@/core/desktop/desktop'
// Listens from the first moment on.
import '@/core/desktop/openerMessage'
import { queryClient } from '@/core/queryClient'
import { provideSession } from '@/core/request'
import { windowKind } from '@/core/desktop/windowKind'
import { router } from '@/session/pages/router'
import { signInExpired } from '@/session/signIn/signOut'
import { installGuard } from './guard'
import LandingPage from './LandingPage.vue'

svgIconContext.keys().forEach(svgIconContext)

const app = createApp(LandingPage).use(createPinia()).use(VueQueryPlugin, { queryClient })
// The control kit's own words, such as those of its pagers.
provideGlobalConfig({ locale: zhCn }, app, true)

provideSession({
  // The first call that carries a token brings what renews them.
  authorize: async (...call) => (await import('@/session/signIn/tokens')).authorize(...call),
  expired: signInExpired,
})
entrances.forEach((route) => router.addRoute(route))
installGuard()
// An update ends the program, and whether it may is known where the work is.
if (windowKind === 'main') router.afterEach(() => void askDesktop('check-update'))
app.use(router).mount('#app')
