import { compressToUTF16, decompressFromUTF16 } from 'lz-string'

import { isRecord } from '@/core/utils/isRecord'
import { log } from '@/core/utils/log'
import { storage } from '@/platform/storage/storage'
import { stringifyWithoutToken } from '@/store/shared/apiToken'

import { clearBusyFlags, mayHoldBusyFlags } from './clearBusyFlags'
import { conform } from './conform'
import { stringifyParts } from './stringifyParts'
import type { Entries, Tree } from './tree'

/**
 * A longer entry is stored apart, under a key of its own, so that it is not written again whenever
 * another one changes. It stays uncompressed: compressing it would cost several frames.
 */
const MAX_INLINE_LENGTH = 20_000

function parse(text: string | null, unpack = (packed: string) => packed): unknown {
  try {
    return JSON.parse(unpack(text ?? 'null'))
  } catch {
    // A corrupt entry keeps its initial state.
    return null
  }
}

/** Reads and writes one tree. Only the entries that have changed are serialised again. */
export function createTreeStorage(tree: Tree) {
  const key = `persist:${tree.key}`
  const keyOf = (name: string) => `${key}:${name}`
  /** Each entry as it was last serialised. */
  const values = new Map<string, unknown>()
  const inlineTexts = new Map<string, string>()
  const apart = new Set<string>()
  /** By key, what the storage has not confirmed yet. */
  const unconfirmed = new Map<string, string>()
  let isSaved = false
  let writing = Promise.resolve()

  /** The stored entries merged over the initial ones; undefined when no tree is stored. */
  async function read(initial: Entries): Promise<Entries | undefined> {
    const raw = parse(await storage.getItem(key))
    if (!isRecord(raw)) return undefined
    const header = isRecord(raw._persist) ? raw._persist : {}
    const version = typeof header.version === 'number' ? header.version : undefined
    for (const name in initial) {
      if (Array.isArray(header.apart) && header.apart.includes(name)) apart.add(name)
    }

    const unpacked = { ...raw }
    const atRest = new Set<string>()
    const readingApart = [...apart].map(async (name) => {
      const json = await storage.getItem(keyOf(name))
      unpacked[name] = parse(json)
      if (json && !mayHoldBusyFlags(json)) atRest.add(name)
    })
    for (const name of tree.compressed) {
      const packed = raw[name]
      if (typeof packed === 'string') unpacked[name] = parse(packed, decompressFromUTF16)
    }
    await Promise.all(readingApart)
    const stored = await tree.convert(unpacked, version)

    const entries: Entries = {}
    for (const name in initial) {
      const path = tree.slice ? `${tree.slice}.${name}` : name
      if (!atRest.has(name)) clearBusyFlags(stored[name])
      entries[name] = conform(initial[name], stored[name], path)
      // Avoids writing or compressing, at every launch, what was just read.
      const isPacked = typeof raw[name] === 'string'
      if (version !== tree.version || !(isPacked || apart.has(name))) continue
      values.set(name, entries[name])
      if (isPacked) inlineTexts.set(name, JSON.stringify(raw[name]))
    }
    return entries
  }

  function serialise(name: string, value: unknown) {
    const depth = tree.partDepths?.[name]
    const json = (depth && stringifyParts(value, depth)) || stringifyWithoutToken(value ?? null)
    values.set(name, value)
    if (json.length > MAX_INLINE_LENGTH) {
      inlineTexts.delete(name)
      apart.add(name)
      unconfirmed.set(keyOf(name), json)
    } else {
      const isCompressed = tree.compressed.includes(name)
      inlineTexts.set(name, isCompressed ? JSON.stringify(compressToUTF16(json)) : json)
      // Emptied rather than removed, which could not be part of the same write.
      if (apart.delete(name)) unconfirmed.set(keyOf(name), '')
    }
  }

  /** Calls the storage before its first `await`, so that a closing page can still save. */
  function write(entries: Entries) {
    for (const [name, value] of Object.entries(entries)) {
      if (value === values.get(name)) continue
      serialise(name, value)
      isSaved = false
    }
    if (isSaved) return writing

    isSaved = true
    const header = JSON.stringify({ version: tree.version, apart: [...apart] })
    const fields = [...inlineTexts].map(([name, text]) => `,"${name}":${text}`)
    unconfirmed.set(key, `{"_persist":${header}${fields.join('')}}`)
    const sent = [...unconfirmed]
    writing = storage.setItems(sent).then(
      () => {
        for (const [sentKey, text] of sent) {
          if (unconfirmed.get(sentKey) === text) unconfirmed.delete(sentKey)
        }
      },
      (error: unknown) => {
        isSaved = false
        log('State not saved', tree.key, error)
      },
    )
    return writing
  }

  return { read, write }
}
