import '@/components/styles'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { answerInstead } from './services'
import TheGallery from './TheGallery.vue'

answerInstead()
createApp(TheGallery).use(createPinia()).mount('#app')
