import '@/components/styles'
import { VueQueryPlugin } from '@tanstack/vue-query'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import type { LoginUser } from '#contract/records/account'
import { svgIconContext } from '@/components/icons/sprite'
import { ask } from '@/core/desktop'
import { queryClient } from '@/core/queryClient'
import { provideSignIn } from '@/core/request'
import { useAccount } from '@/session/account'
import { router } from '@/session/router'
import { mustSignIn } from '@/session/signOut'
import { installGuard } from './guard'
import LandingPage from './LandingPage.vue'
import { routes } from './routes'

svgIconContext.keys().forEach(svgIconContext)

const app = createApp(LandingPage).use(createPinia()).use(VueQueryPlugin, { queryClient })

const session = {
  keepUser: (user: LoginUser) => void (useAccount().user = user),
  expired: () => void mustSignIn('登录过期，请重新登录'),
}
provideSignIn({
  expired: session.expired,
  // The first call that carries a token brings what renews them.
  authorize: async (...call) => (await import('@/session/tokens')).connectTokens(session).authorize(...call),
})

routes.forEach((route) => router.addRoute(route))
installGuard()
router.afterEach(() => void ask('check-update'))
app.use(router).mount('#app')
