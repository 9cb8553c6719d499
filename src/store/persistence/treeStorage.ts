import { decompressFromUTF16 } from 'lz-string'

import { isRecord } from '@/core/utils/isRecord'
import { log } from '@/core/utils/log'
import { storage } from '@/platform/storage/storage'

import { clearBusyFlags, mayHoldBusyFlags } from './clearBusyFlags'
import { conform } from './conform'
import { stringifyBlocks } from './stringifyBlocks'
import type { Entries, Tree } from './tree'

/**
 * A longer entry is stored apart, under keys of its own, so that it is not written again whenever
 * another one changes.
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
  const keyOf = (block: string) => `${key}:${block}`
  const toBlock = (name: string, n: number) => (n ? `${name}:${n}` : name)
  /** Each entry as it was last serialised. */
  const values = new Map<string, unknown>()
  const inlineTexts = new Map<string, string>()
  /** The texts of the entries that are stored apart, each in the blocks that make it up. */
  const apart = new Map<string, string[]>()
  /** By key, what the storage has not confirmed yet. */
  const unconfirmed = new Map<string, string>()
  let isSaved = false
  let writing = Promise.resolve()

  /** The text of an entry that is stored apart; undefined for any other. */
  async function readBlocks(name: string, blockNames: string[]) {
    const own = blockNames.filter((block) => block.split(':')[0] === name)
    if (own.length === 0) return undefined
    const blocks = await Promise.all(
      own.map(async (block) => (await storage.getItem(keyOf(block))) ?? ''),
    )
    apart.set(name, blocks)
    return blocks.join('')
  }

  /** The entries as they were saved. Those in `idle` hold no busy flag. */
  async function unpack(raw: Entries, names: string[], blockNames: string[]) {
    const stored = { ...raw }
    const idle = new Set<string>()
    const readingApart = names.map(async (name) => {
      const json = await readBlocks(name, blockNames)
      if (json === undefined) return
      stored[name] = parse(json)
      if (!mayHoldBusyFlags(json)) idle.add(name)
    })
    for (const name of names) {
      // Earlier versions compressed some entries, which took phones longer than writing them whole.
      const packed = raw[name]
      if (typeof packed === 'string') stored[name] = parse(packed, decompressFromUTF16)
    }
    await Promise.all(readingApart)
    return { stored, idle }
  }

  /** The stored entries merged over the initial ones; undefined when no tree is stored. */
  async function read(initial: Entries): Promise<Entries | undefined> {
    const raw = parse(await storage.getItem(key))
    if (!isRecord(raw)) return undefined
    const header = isRecord(raw._persist) ? raw._persist : {}
    const version = typeof header.version === 'number' ? header.version : undefined
    const blockNames = Array.isArray(header.apart) ? header.apart.map(String) : []

    const { stored, idle } = await unpack(raw, Object.keys(initial), blockNames)
    const converted = await tree.convert(stored, version)
    const entries: Entries = {}
    for (const name in initial) {
      if (!idle.has(name)) clearBusyFlags(converted[name])
      const path = tree.slice ? `${tree.slice}.${name}` : name
      // Immer leaves a frozen record alone. It would otherwise walk all that is stored, to freeze it,
      // when something beside it first changes.
      entries[name] = Object.freeze(conform(initial[name], converted[name], path))
      // The first write need not serialise it again.
      if (version === tree.version && apart.has(name)) values.set(name, entries[name])
    }
    return entries
  }

  function serialise(name: string, value: unknown) {
    const blocks = stringifyBlocks(value, tree.partDepths?.[name])
    const [json = ''] = blocks
    const isLarge = blocks.length > 1 || json.length > MAX_INLINE_LENGTH
    values.set(name, value)

    const before = apart.get(name) ?? []
    const after = isLarge ? blocks : []
    for (let n = 0; n < Math.max(before.length, after.length); n++) {
      // Emptied, because removing it could not be part of the same write.
      if (after[n] !== before[n]) unconfirmed.set(keyOf(toBlock(name, n)), after[n] ?? '')
    }
    if (isLarge) {
      inlineTexts.delete(name)
      apart.set(name, blocks)
    } else {
      inlineTexts.set(name, json)
      apart.delete(name)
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
    const blockNames = [...apart].flatMap(([name, blocks]) =>
      blocks.map((_, n) => toBlock(name, n)),
    )
    const header = JSON.stringify({ version: tree.version, apart: blockNames })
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
