import { expect } from '@playwright/test'
import type { Device } from './device'

/** A persisted tree as one plain record, a form in which the app also reads it. */
export async function readTree(device: Pick<Device, 'readStoredUnder'>, key: string) {
  const stored = await device.readStoredUnder(key)
  const tree = JSON.parse(stored[key] || '{}') as Record<string, unknown>
  const { version, apart = [] } = (tree._persist ?? {}) as { version?: number; apart?: string[] }
  const texts: Record<string, string> = {}
  for (const block of apart) {
    const [name = ''] = block.split(':')
    texts[name] = `${texts[name] ?? ''}${stored[`${key}:${block}`] ?? ''}`
  }
  for (const [name, text] of Object.entries(texts)) tree[name] = JSON.parse(text)
  return Object.assign(tree, { _persist: { version } })
}

/** Both persisted trees as one searchable text. */
export const readTrees = async (device: Device) =>
  JSON.stringify([await readTree(device, 'persist:root'), await readTree(device, 'persist:bibles')])

/** Waits until the app has saved this text, so that it survives a reload. */
export const expectSaved = (device: Device, text: string) =>
  expect.poll(async () => (await readTrees(device)).includes(text), `${text} is saved`).toBe(true)
