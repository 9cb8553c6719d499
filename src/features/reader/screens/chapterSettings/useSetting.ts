import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import type { AppSettings } from '@/store/shared/settingsSlice'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

/** One setting, with an API like `useState`. */
export function useSetting<Key extends keyof AppSettings>(key: Key) {
  const dispatch = useAppDispatch()
  const value = useAppSelector(({ settings }) => settings[key])
  const store = (next: AppSettings[Key]) => void dispatch(updateAppSettingsAction({ [key]: next }))
  return [value, store] as const
}
