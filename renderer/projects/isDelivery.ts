import { router } from '@/session/pages/router'

/** On that screen projects are made for others and handed over; dialogs and details offer what that takes. */
export const isDelivery = () => router.currentRoute.value.name === 'deliveryProject'
