import '@/components/styles'
import { createApp } from 'vue'
import { svgIconContext } from '@/components/icons/sprite'
import LandingPage from './LandingPage.vue'

svgIconContext.keys().forEach(svgIconContext)

createApp(LandingPage).mount('#app')
