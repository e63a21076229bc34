import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import { attachmentPlace, type CompanionVersion } from '#contract/companion'
import { askDesktop, hear } from '@/core/desktop/desktop'
import { storage } from '@/core/storage'

/** How far the installation of one version is: 1 downloading, 2 unpacking, 3 done. */
export interface Installation {
  version: string
  percent: number
  down_status: 1 | 2 | 3
}

/** The companion client: the versions that there are, and what is being installed. */
export const useCompanion = defineStore('companion', () => {
  /** The version that the user works with. */
  const vnVersion = ref('1.1')
  /** The one offered for download. */
  const vnNewVersion = ref('1.1')
  /** The main process knows them and the disk. */
  const companionVersions = ref<CompanionVersion[]>([])
  const installations = ref<Installation[]>([])
  /** 0 nothing, 1 downloading, 2 everything has arrived and is being unpacked. */
  const down_status = computed(() => {
    if (!installations.value.length) return 0
    return installations.value.some((one) => one.down_status === 1) ? 1 : 2
  })

  function setCompanionVersions(versions: CompanionVersion[]) {
    companionVersions.value = versions
    versions.forEach(({ version, path }) => storage.setText(`lxu_path_${version}`, path))
  }
  hear('companion-changed', setCompanionVersions)
  /** Looks at the disk again: the user may have removed a version there. */
  const look = async () => setCompanionVersions(await askDesktop('companion-versions'))
  const ready = look()

  return {
    vnVersion,
    vnNewVersion,
    companionVersions,
    installations,
    down_status,
    /** Ends when the versions are known. */
    ready,
    look,
    setVnVersion: (version: string) => void (vnVersion.value = version),
  }
})

/** What screens ask about the companion client on this machine. */
export const companionBridge = {
  /** The install folder, or the empty text. */
  get_companion_path: (version: string) => find(version)?.path ?? '',
  /** Whether the version of a project is installed. Older projects name none, or "null". */
  has_companion_exe: async (version?: string | null) => {
    await useCompanion().look()
    return Boolean(version && find(version)?.installed)
  },
  /** The versions that lack their launcher. */
  down_companion_exe: () => useCompanion().companionVersions.filter(({ installed }) => !installed),
  /** Whether there are such versions. */
  has_companion_exe_all: () => companionBridge.down_companion_exe().length > 0,
  /** Whether some version has no install folder yet. */
  get_companion_setting_path: () => useCompanion().companionVersions.some(({ path }) => !path),
  /** The folder that attachments are downloaded into. */
  get_attachment_download_url() {
    const path = companionBridge.get_companion_path(useCompanion().vnVersion)
    return path && `${path}/${attachmentPlace}`
  },
  /** Whether a file, named by its address or by itself, lies in that folder in the told size. */
  has_attachment: (name: string, size?: number) =>
    askDesktop('has-attachment', { version: useCompanion().vnVersion, name, size }),
  /** Shows such a file in its folder. False when it isn't there. */
  open_attachment_download_url: (name: string, size?: number) =>
    askDesktop('open-attachment', { version: useCompanion().vnVersion, name, size }),
}

const find = (version: string) => useCompanion().companionVersions.find((one) => one.version === version)
