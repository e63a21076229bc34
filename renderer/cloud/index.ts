import { defineAsyncComponent } from 'vue'

/** Says that the companion client is missing, and installs it. */
export const InstallTip = defineAsyncComponent(() => import('./companion/InstallTip.vue'))

/** Takes the companion client from its place on a cloud PC, and offers it when it is missing. */
export const prepareCloudCompanion = async () => (await import('./companion/install')).prepareCloudCompanion()

/** Lets the user pick where a version of the companion client is installed. */
export const chooseInstallFolder = async (version: string) =>
  (await import('./companion/chooseFolder')).chooseInstallFolder(version)

/** What the companion client may need besides. */
export const RepairLinks = defineAsyncComponent(() => import('./companion/RepairLinks.vue'))

/** Asks what a cloud PC needs, then opens it. */
export const GameDialogNew = defineAsyncComponent(() => import('./renting/CloudPcDialog.vue'))

/** Shows a project on a rented cloud machine. */
export const GameDialog = defineAsyncComponent(() => import('./renting/BrowseDialog.vue'))
