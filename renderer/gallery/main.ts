import '@/components/styles'
import { createApp } from 'vue'
import TheGallery from './TheGallery.vue'

createApp(TheGallery).mount('#app')
