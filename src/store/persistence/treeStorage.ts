import { compressToUTF16, decompressFromUTF16 } from 'lz-string'

import { isRecord } from '@/core/utils/isRecord'
import { log } from '@/core/utils/log'
import { storage } from '@/platform/storage/storage'

import { stringifyWithoutToken } from '@/store/shared/apiToken'
import { clearBusyFlags } from './clearBusyFlags'
import { conform } from './conform'
import type { Entries, Tree } from './tree'

/** Compressing blocks the thread: a long plan would cost a quarter of a second at every save. */
const MAX_COMPRESSED_LENGTH = 100_000

function parse(text: string, unpack = (packed: string) => packed): unknown {
  try {
    return JSON.parse(unpack(text))
  } catch {
    // A corrupt entry keeps its initial state.
    return null
  }
}

/** Reads and writes one tree. Only the entries that have changed are serialised again. */
export function createTreeStorage(tree: Tree) {
  const key = `persist:${tree.key}`
  const texts = new Map<string, { value: unknown; text: string }>()
  let isSaved = false
  let writing = Promise.resolve()

  /** The stored entries merged over the initial ones; undefined when no tree is stored. */
  async function read(initial: Entries): Promise<Entries | undefined> {
    const raw = parse((await storage.getItem(key)) ?? 'null')
    if (!isRecord(raw)) return undefined
    const storedVersion = isRecord(raw._persist) ? raw._persist.version : undefined
    const version = typeof storedVersion === 'number' ? storedVersion : undefined

    const unpacked = { ...raw }
    for (const name of tree.compressed) {
      const packed = raw[name]
      if (typeof packed === 'string') unpacked[name] = parse(packed, decompressFromUTF16)
    }
    const stored = await tree.convert(unpacked, version)
    clearBusyFlags(stored)

    const entries: Entries = {}
    for (const name in initial) {
      const path = tree.slice ? `${tree.slice}.${name}` : name
      const value = (entries[name] = conform(initial[name], stored[name], path))
      // Avoids compressing, at every launch, what was just decompressed.
      if (version === tree.version && typeof raw[name] === 'string') {
        texts.set(name, { value, text: JSON.stringify(raw[name]) })
      }
    }
    return entries
  }

  /** Calls the storage before its first `await`, so that a closing page can still save. */
  function write(entries: Entries) {
    for (const [name, value] of Object.entries(entries)) {
      if (value === texts.get(name)?.value) continue
      const json = stringifyWithoutToken(value ?? null)
      const isCompressed = tree.compressed.includes(name) && json.length <= MAX_COMPRESSED_LENGTH
      const text = isCompressed ? JSON.stringify(compressToUTF16(json)) : json
      texts.set(name, { value, text })
      isSaved = false
    }
    if (isSaved) return writing

    isSaved = true
    const fields = [...texts].map(([name, { text }]) => `"${name}":${text}`)
    writing = storage
      .setItem(key, `{"_persist":{"version":${tree.version}},${fields.join(',')}}`)
      .catch((error: unknown) => {
        isSaved = false
        log('State not saved', tree.key, error)
      })
    return writing
  }

  return { read, write }
}
