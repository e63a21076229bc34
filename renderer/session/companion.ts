import { defineStore } from 'pinia'

/** Versions of the companion client. */
export const useCompanion = defineStore('companion', {
  state: () => ({
    /** The one that the user works with. */
    vnVersion: '1.1',
    /** The one offered for download. */
    vnNewVersion: '1.1',
  }),
  actions: {
    setVnVersion(version: string) {
      this.vnVersion = version
    },
  },
})
