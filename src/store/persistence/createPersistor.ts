import { isAction, type Middleware, type UnknownAction } from '@reduxjs/toolkit'

import { action, type ActionType } from '@/core/actions'
import { log } from '@/core/utils/log'
import { appState } from '@/platform/appState/appState'

import { rootReducer } from '../rootReducer'
import type { RootState } from '../rootState'
import { getUserId } from '@/store/shared/selectors'
import type { AppStore } from '@/store/shared/storeHooks'
import { biblesTree } from './biblesTree'
import { rootTree } from './rootTree'
import type { Tree } from './tree'
import { createTreeStorage } from './treeStorage'

/** Changes are batched for this long, so that a burst of them costs one write. */
const SAVE_DELAY = 1000

/** Saved at once: a crash right after them would lose a write, or have it sent a second time. */
const URGENT: readonly ActionType[] = ['ADD_ACTION_TO_QUEUE', 'QUEUED_ACTION_DONE']

/** Persists the two trees. Its `middleware` must be installed in the store passed to `restore`. */
export function createPersistor() {
  /** One for each tree that has been read: until then it is not overwritten. */
  const savers: (() => Promise<void>)[] = []
  /** The actions dispatched while a tree was still being read. */
  let earlyActions: UnknownAction[] | undefined = []
  let timer: ReturnType<typeof setTimeout> | undefined

  async function flush() {
    clearTimeout(timer)
    timer = undefined
    await Promise.all(savers.map((save) => save()))
  }

  function saveSoon() {
    timer ??= setTimeout(() => void flush(), SAVE_DELAY)
  }

  const middleware: Middleware<object, RootState> = (store) => (next) => (dispatched) => {
    if (!isAction(dispatched)) return next(dispatched)
    earlyActions?.push(dispatched)
    const { player } = store.getState()
    const result = next(dispatched)
    // Android runs no timer in the background, where a listener goes on from chapter to chapter.
    const hasPlayedOn = store.getState().player !== player && appState.current() === 'background'
    if (hasPlayedOn || URGENT.some((type) => type === dispatched.type)) void flush()
    else saveSoon()
    return result
  }

  /**
   * After a slow read the app is already in use: neither the stored state nor new changes may be
   * lost.
   */
  function catchUp(stored: RootState) {
    const applyEarlyActions = () => (earlyActions ?? []).reduce(rootReducer, stored)
    const present = applyEarlyActions()
    const storedId = getUserId(stored)
    if (storedId === undefined || storedId === getUserId(present)) return present
    // Another user has signed in meanwhile and must not get the stored user's notes and queue.
    earlyActions?.unshift(action('LOG_OUT'))
    return applyEarlyActions()
  }

  async function restoreTree(tree: Tree, store: AppStore) {
    const initial = store.getState()
    const { read, write } = createTreeStorage(tree)
    try {
      const entries = await read(tree.toEntries(initial))
      if (entries) {
        const present = catchUp({ ...initial, ...tree.toSlices(entries) })
        store.dispatch(action('RESTORE_STATE', tree.toSlices(tree.toEntries(present))))
      }
      savers.push(() => write(tree.toEntries(store.getState())))
      saveSoon()
    } catch (error) {
      // The tree may still be intact, so it is left untouched for the next launch.
      log('State not restored', tree.key, error)
    }
  }

  /** Resolves when both trees have been read, however long that takes. */
  async function restore(store: AppStore) {
    await Promise.all([rootTree, biblesTree].map((tree) => restoreTree(tree, store)))
    earlyActions = undefined
  }

  return { middleware, restore, flush }
}
