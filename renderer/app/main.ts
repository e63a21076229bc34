import '@/components/styles'
import { VueQueryPlugin } from '@tanstack/vue-query'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { svgIconContext } from '@/components/icons/sprite'
import { ask } from '@/core/desktop'
import { queryClient } from '@/core/queryClient'
import { useAccount } from '@/session/account'
import { router } from '@/session/router'
import { mustSignIn } from '@/session/signIn'
import { connectTokens } from '@/session/tokens'
import { installGuard } from './guard'
import LandingPage from './LandingPage.vue'
import { routes } from './routes'

svgIconContext.keys().forEach(svgIconContext)

const app = createApp(LandingPage).use(createPinia()).use(VueQueryPlugin, { queryClient })

connectTokens({
  keepUser: (user) => void (useAccount().user = user),
  expired: () => void mustSignIn('登录过期，请重新登录'),
})
routes.forEach((route) => router.addRoute(route))
installGuard()
router.afterEach(() => void ask('check-update'))
app.use(router).mount('#app')
