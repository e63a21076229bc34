import '@/components/styles'
import { createApp } from 'vue'
import { answerInstead } from './services'
import TheGallery from './TheGallery.vue'

answerInstead()
createApp(TheGallery).mount('#app')
