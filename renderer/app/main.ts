import '@/components/styles/index.css'
import { createApp } from 'vue'
import LandingPage from './LandingPage.vue'

createApp(LandingPage).mount('#app')
