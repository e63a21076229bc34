import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { app } from 'electron'
import { endpointRecord, type Manifest } from '#contract/endpoints'
import type { Settings } from '#contract/settings'

const read = (file: string): unknown => JSON.parse(readFileSync(file, 'utf8'))
const ofApplication = (file: string) => read(join(app.getAppPath(), file))

/** The values of `over` in place of those of `base`, key by key down to the single value. */
export function overlay(base: unknown, over: unknown): unknown {
  if (!isRecord(base) || !isRecord(over)) return over
  return {
    ...base,
    ...Object.fromEntries(Object.entries(over).map(([key, value]) => [key, overlay(base[key], value)])),
  }
}
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const { LANXU_SETTINGS } = process.env

export const manifest = ofApplication('package.json') as Manifest
export const settings = overlay(ofApplication('settings.json'), LANXU_SETTINGS ? read(LANXU_SETTINGS) : {}) as Settings

// Without the slash at its end, a folder would lose its last part to each name that is looked for in it.
const folder = (address: string) => address.replace(/\/*$/, '/')
settings.download_exe = folder(settings.download_exe)
for (const place of [settings.hotUpdate, settings.companion]) place.address = folder(place.address)

export const endpoints = endpointRecord(settings, manifest)
