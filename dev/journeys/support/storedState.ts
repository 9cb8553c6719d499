import { expect } from '@playwright/test'
import { decompressFromUTF16 } from 'lz-string'
import type { Device } from './device'

/** Both persisted trees as one searchable text, with their compressed slices unpacked. */
export async function readTrees(device: Device) {
  const texts = await Promise.all(['persist:root', 'persist:bibles'].map(device.readStored))
  return texts
    .flatMap((text) => Object.values(JSON.parse(text ?? '{}') as Record<string, unknown>))
    .map((slice) =>
      typeof slice === 'string' ? decompressFromUTF16(slice) : JSON.stringify(slice),
    )
    .join('\n')
}

/** Waits until the app has saved this text, so that it survives a reload. */
export const expectSaved = (device: Device, text: string) =>
  expect.poll(async () => (await readTrees(device)).includes(text), `${text} is saved`).toBe(true)
