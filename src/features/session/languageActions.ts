import { events, fireEvent } from '@/core/analytics'
import { NotificationDataTags } from '@/core/appTypes'
import type { AppThunk } from '@/core/thunkUtils'
import { setBibleDefaults } from '@/features/bible/bibleDefaultsActions'
import type { LocaleKey } from '@/i18n/translationInfo'
import { push } from '@/platform/push/push'
import { applyLanguage } from '@/store/shared/settingsActions'

/**
 * Switches the interface to `chosen`, or without it to the stored language or the device's. Rejects if the
 * texts of `chosen` cannot be fetched. Does not wait for the language's default Bibles.
 */
export const setLanguage =
  (chosen?: LocaleKey, shouldSetMyBible = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { isConnected } = getState().network
    await dispatch(applyLanguage(chosen))
    if (chosen) fireEvent(events.LANGUAGE_CHANGED, { interfaceLanguage: chosen })
    void push.setTag(
      NotificationDataTags.INTERFACE_LANGUAGE,
      getState().settings.displayLanguageName,
    )
    if (isConnected) void dispatch(setBibleDefaults(shouldSetMyBible))
  }
