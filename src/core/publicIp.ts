/*
 * Finds the device's public address, first in storage and then from a web service, whose answer is
 * stored with its expiry time. A failed lookup stores nothing, so the next call asks the service
 * again.
 */
import { config } from '@/config'
import { fetchText } from '@/platform/http/fetchText'
import { storage } from '@/platform/storage/storage'

import { DEFAULT_CACHE_DURATION } from './loadState'
import { isRecord } from './utils/isRecord'

export const IP_ADDRESS_KEY = 'IP_ADDRESS_KEY'

/**
 * Four dotted groups of digits, or hexadecimal groups with a colon. An empty reply or an HTML page
 * does not match and is therefore never stored.
 */
const IP_ADDRESS = /^(\d{1,3}(\.\d{1,3}){3}|[\da-f]*:[\da-f:.]+)$/i

async function readCachedIp() {
  try {
    const stored: unknown = JSON.parse((await storage.getItem(IP_ADDRESS_KEY)) ?? '{}')
    if (!isRecord(stored)) return undefined
    const { ipAddress, ipAddressDate } = stored
    // `ipAddressDate` is the time the address expires, not when it was looked up.
    const isFresh = typeof ipAddressDate === 'number' && ipAddressDate >= Date.now()
    return isFresh && typeof ipAddress === 'string' ? ipAddress : undefined
  } catch {
    // An unreadable record is replaced by the next lookup.
    return undefined
  }
}

async function fetchPublicIp() {
  const { status, text } = await fetchText(config.ipAddressServiceUrl)
  if (status >= 400) throw new Error(`Public address lookup: HTTP ${status}`)
  const address = text.trim()
  if (!IP_ADDRESS.test(address)) throw new Error('Public address lookup: not an address')
  return address
}

/** The device's public IP address, looked up at most every 12 hours; false when unavailable. */
export async function getPublicIpAddress(): Promise<string | false> {
  const known = await readCachedIp()
  if (known) return known

  try {
    // Taken before the request, so a slow lookup does not lengthen the 12 hours.
    const ipAddressDate = Date.now() + DEFAULT_CACHE_DURATION
    const ipAddress = await fetchPublicIp()
    await storage.setItem(IP_ADDRESS_KEY, JSON.stringify({ ipAddress, ipAddressDate }))
    return ipAddress
  } catch {
    return false
  }
}
