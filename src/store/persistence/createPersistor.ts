import { isAction, type Middleware, type UnknownAction } from '@reduxjs/toolkit'

import { action, type ActionType } from '@/core/actions'
import { log } from '@/core/utils/log'
import { appState } from '@/platform/appState/appState'
import { getDataOwnerId } from '@/store/shared/selectors'
import type { AppStore } from '@/store/shared/storeHooks'

import { rootReducer } from '../rootReducer'
import type { RootState } from '../rootState'
import { biblesTree } from './biblesTree'
import { rootTree } from './rootTree'
import { isSameSession, keepTabState } from './tabState'
import type { Tree } from './tree'
import { createTreeStorage } from './treeStorage'

/** Changes are batched for this long, so that a burst of them costs one write. */
const SAVE_DELAY = 1000

/** Saved at once: a crash right after them would lose a write, or have it sent a second time. */
const URGENT: readonly ActionType[] = ['ADD_ACTION_TO_QUEUE', 'QUEUED_ACTION_DONE']

/** Persists the two trees. Its `middleware` must be installed in the store passed to `restore`. */
export function createPersistor() {
  /** One for each tree that has been read: until then it is not overwritten. */
  let savers: (() => Promise<void>)[] = []
  /** The actions dispatched while a tree was still being read, or another tab had the turn. */
  let earlyActions: UnknownAction[] | undefined = []
  /** The state when this tab last gave up its turn. */
  let stateAtPause: RootState | undefined
  /** The state that the first of the early actions found. */
  let firstState: RootState | undefined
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
    firstState ??= store.getState()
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
    const storedId = getDataOwnerId(stored)
    if (storedId === undefined || storedId === getDataOwnerId(present)) return present
    // Another user has signed in meanwhile and must not get the stored user's notes and queue.
    earlyActions?.unshift(action('LOG_OUT'))
    return applyEarlyActions()
  }

  async function restoreTree(tree: Tree, store: AppStore, base: RootState) {
    const { read, write } = createTreeStorage(tree)
    try {
      const entries = await read(tree.toEntries(rootReducer(undefined, { type: 'INITIAL' })))
      if (entries) {
        const stored = { ...base, ...tree.toSlices(entries) }
        if (stateAtPause && !isSameSession(stored, stateAtPause)) return false
        const caughtUp = catchUp(stored)
        const present = stateAtPause ? keepTabState(caughtUp, store.getState()) : caughtUp
        store.dispatch(action('RESTORE_STATE', tree.toSlices(tree.toEntries(present))))
      }
      savers.push(() => write(tree.toEntries(store.getState())))
      saveSoon()
    } catch (error) {
      // The tree may still be intact, so it is left untouched for the next launch.
      log('State not restored', tree.key, error)
    }
    return true
  }

  /**
   * Resolves when both trees have been read, however long that takes. False when another tab has
   * signed in or out since the pause: nothing of this one may be saved then.
   */
  async function restore(store: AppStore) {
    const base = stateAtPause ?? firstState ?? store.getState()
    const trees = [rootTree, biblesTree]
    const results = await Promise.all(trees.map((tree) => restoreTree(tree, store, base)))
    if (results.includes(false)) {
      savers = []
      return false
    }
    earlyActions = undefined
    return true
  }

  /** Stops saving until the next `restore`, which applies what has happened meanwhile. */
  function pause(store: AppStore) {
    savers = []
    if (earlyActions) return
    earlyActions = []
    stateAtPause = store.getState()
  }

  return { middleware, restore, flush, pause }
}
