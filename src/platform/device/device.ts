import app from '../../../app.json'
import { storage } from '../storage/storage'
import type { Device } from './types'

const DEVICE_ID_KEY = 'deviceId'

const { version } = app.expo

async function readOrCreateId() {
  const stored = await storage.getItem(DEVICE_ID_KEY)
  if (stored) return stored
  const id = crypto.randomUUID()
  await storage.setItem(DEVICE_ID_KEY, id)
  return id
}

// Shared, so that two early callers don't each generate an id.
let uniqueId: Promise<string> | undefined

export const device: Device = {
  appVersion: version,
  // In a browser the app is a column as wide as a phone.
  isTablet: false,
  getUniqueId: () => (uniqueId ??= readOrCreateId()),
  // Some browsers need the service's permission to send another.
  getUserAgent: () => Promise.resolve(undefined),
}
