import type { RootState } from '../rootState'

export type Entries = Record<string, unknown>

/** A part of the state that is stored under one key, as one JSON record of its entries. */
export interface Tree {
  key: string
  version: number
  /** The slice whose fields are the entries; without it, each entry is a slice. */
  slice?: string
  /** Large entries are serialised in parts. This says how many levels down the parts are. */
  partDepths?: Partial<Record<string, number>>
  toEntries(state: RootState): Entries
  toSlices(entries: Entries): Partial<RootState>
  /** Migrates stored data, possibly from an older version of the app, to the current shape. */
  convert(stored: Entries, version: number | undefined): Promise<Entries>
}
