import { type Failure, SIGNED_OUT } from './failure'

export const DEFAULT_CACHE_DURATION = 12 * 60 * 60 * 1000
export const DEFAULT_RETRY_DURATION = 15_000

export type LoadState = {
  loading: boolean
  error: Failure | false
  /** Until this time the data count as fresh; 0 means never loaded. */
  cacheUntil: number
  /** Before this time a failed load is not tried again; 0 means no failure is pending. */
  retryTime: number
}

export type ItemState = LoadState & {
  updating: boolean
  /** Hidden from the lists until the deletion succeeds or fails. */
  deleting?: boolean
}

export type PageMeta = {
  /** 0 before the first page has arrived. */
  currentPage: number
  total?: number
  count?: number
  perPage?: number
  totalPages?: number
  lastPage?: number
}

export type PaginationState = { refreshing: boolean; loadingMore: boolean; meta: PageMeta }

export const initialLoadState: Readonly<LoadState> = Object.freeze({
  loading: false,
  error: false,
  cacheUntil: 0,
  retryTime: 0,
})

export const initialMeta = (): PageMeta => ({ currentPage: 0 })

export const initialPaginationState = (): PaginationState => ({
  refreshing: false,
  loadingMore: false,
  meta: initialMeta(),
})

/** The record with a fresh load state, widened by `extraState`. */
export function createState<Value extends object = object, Extra extends object = object>(
  value?: Value,
  extraState?: Extra,
) {
  const created = { ...value, state: { ...initialLoadState, ...extraState } }
  return created as Omit<Value, 'state'> & { state: LoadState & Extra }
}

/** The record with a fresh item state, widened by `extraState`. */
export function createItemState<Value extends object, Extra extends object = object>(
  value: Value,
  extraState?: Extra,
) {
  const flags = { updating: false, ...extraState }
  return createState(value, flags as Omit<ItemState, keyof LoadState> & Extra)
}

/** Wraps a record that enters a list; one that already has a state keeps it. */
export function initialItemState<Value extends object>(record: Value) {
  return { ...createItemState({}), ...record } as Value & { state: ItemState }
}

export const generateCacheTime = (duration = DEFAULT_CACHE_DURATION) => Date.now() + duration

export const generateRetryTime = (duration = DEFAULT_RETRY_DURATION) => Date.now() + duration

/** Whether the data should be reloaded. After a failure only the retry time counts. */
export const checkErrorAndCache = (cacheUntil = 0, retryTime = 0) =>
  Date.now() > (retryTime || cacheUntil)

export function isLoadDue(state: (LoadState & Partial<PaginationState>) | undefined) {
  if (!state) return true
  const isBusy = state.loading || state.loadingMore || state.refreshing
  return !isBusy && checkErrorAndCache(state.cacheUntil, state.retryTime)
}

export function startLoad(state: LoadState) {
  state.loading = true
  state.error = false
  state.retryTime = 0
}

export function finishLoad(state: LoadState) {
  state.loading = false
  state.cacheUntil = generateCacheTime()
}

export function failLoad(state: LoadState, error: Failure) {
  state.loading = false
  if (error.message === SIGNED_OUT) return
  state.error = error
  state.retryTime = generateRetryTime()
}

export function setDeleting(
  records: { id: string; state: ItemState }[],
  ids: string[],
  deleting: boolean,
) {
  for (const { id, state } of records) if (ids.includes(id)) state.deleting = deleting
}
