// The platform's services that several modules call, each with the token that its calls carry.
import { service } from '@/core/operation'

/** What users do, also in the name of their company. */
export const front = service('homeUrl', 'login')
/** The same for whoever isn't signed in, or says in another way who they are. */
export const openFront = service('homeUrl')
/** The back office. */
export const admin = service('article', 'admin')
/** Design projects and their scenes. */
export const design = service('baseUrl')
/** The mall, for those who buy there. */
export const buyer = service('buyer', 'buyer')
