import type { World } from '../../world'

/** Adds items to a dictionary: the subjects that read one lay it out with their seeds. */
export function addItems({ dictionary }: World, code: string, items: Record<string, string>) {
  for (const [label, value] of Object.entries(items)) dictionary.add({ code, label, text: label, value, enabled: true })
}
