import { SectionHeader } from '@/components/list/SectionHeader'
import { navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { managePlanReminders } from '@/features/plans/reminders/reminderActions'
import { translateText } from '@/i18n/translate'
import { translationInfo } from '@/i18n/translationInfo'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { useTheme } from '@/theme/ThemeProvider'

import { AccountRow } from './AccountRow'
import type { Connection } from './useAccount'

export function SettingsSection({ isGuest, guard }: Connection & { isGuest: boolean }) {
  const dispatch = useAppDispatch()
  const { isLightMode, toggleTheme } = useTheme()
  const { displayLanguage6391, verseSelector, allowNotifications, receivePlanReminders } =
    useAppSelector((state) => state.settings)
  // Without notifications there are no reminders either.
  const areRemindersOn = allowNotifications && receivePlanReminders

  return (
    <SectionHeader title={translateText('settings')}>
      <AccountRow
        testID="account-display-language"
        title={translateText('displayLanguage')}
        detail={translationInfo[displayLanguage6391].autonym}
        onPress={guard(() => navigate(Routes.ACCOUNT_DISPLAY_LANGUAGE))}
      />
      <AccountRow
        testID="account-chapter-settings"
        title={translateText('chapterSettings')}
        onPress={() => navigate(Routes.ACCOUNT_CHAPTER_SETTINGS, { fromSettings: true })}
      />
      <AccountRow
        testID="allow-verse-selector"
        title={translateText('verseSelector')}
        isOn={verseSelector}
        onPress={() => dispatch(updateAppSettingsAction({ verseSelector: !verseSelector }))}
      />
      <AccountRow
        testID="dark-mode-toggle"
        title={translateText('enableLightMode')}
        isOn={isLightMode}
        onPress={toggleTheme}
      />
      <AccountRow
        testID="account-allow-notifications"
        title={translateText('allowNotifications')}
        isOn={allowNotifications}
        onPress={() => dispatch(managePlanReminders({ allowNotifications: !allowNotifications }))}
      />
      <AccountRow
        testID="receiveReminders"
        title={translateText('receivePlanReminders')}
        isOn={areRemindersOn}
        disabled={isGuest}
        onPress={() =>
          dispatch(
            managePlanReminders({
              allowNotifications: true,
              receivePlanReminders: !areRemindersOn,
            }),
          )
        }
      />
    </SectionHeader>
  )
}
