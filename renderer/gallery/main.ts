/*
 * Loads the styles and icons, puts the local answers in place of the services, and only then
 * mounts the gallery, whose pieces may ask at once.
 */
import '@/components/styles'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { svgIconContext } from '@/components/icons/sprite'
import { answerInstead } from './services'
import TheGallery from './TheGallery.vue'

svgIconContext.keys().forEach(svgIconContext)
answerInstead()
createApp(TheGallery).use(createPinia()).mount('#app')
