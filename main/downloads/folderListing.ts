import { readdir, stat } from 'node:fs/promises'
import { basename, join } from 'node:path'
import type { PickedFile } from '#contract/downloads'

/** The files directly in a folder, each with its later place below the material folder of the object storage. */
export async function listFolder(folder: string): Promise<PickedFile[]> {
  const folderName = basename(folder)
  const entries = await readdir(folder, { withFileTypes: true })
  return Promise.all(
    entries
      .filter((entry) => entry.isFile())
      .map(async ({ name }) => {
        const { size } = await stat(join(folder, name))
        return { name, path: `/${folderName}/${name}`, size, folderName }
      }),
  )
}
