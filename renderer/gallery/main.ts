import '@/components/styles/index.css'
import { createApp } from 'vue'
import TheGallery from './TheGallery.vue'

createApp(TheGallery).mount('#app')
