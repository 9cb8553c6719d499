import { openUrl } from '@/components/openUrl'
import { SectionHeader } from '@/components/list/SectionHeader'
import { showFaqs } from '@/components/showFaqs'
import { config } from '@/config'
import { navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { translateText } from '@/i18n/translate'
import { chat } from '@/platform/chat/chat'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { rateAppDialog } from '../../rating/rateAppDialog'
import { AccountRow } from './AccountRow'
import type { Connection } from './useAccount'

interface Props extends Connection {
  onResetCachePressed: () => void
}

export function MoreSection({ isOffline, guard, onResetCachePressed }: Props) {
  const dispatch = useAppDispatch()
  const about = translateText('aboutLumoraBibleApp')

  return (
    <SectionHeader title={translateText('more')}>
      <AccountRow
        testID="account-about-bible"
        title={about}
        onPress={() => navigate(Routes.ACCOUNT_ABOUT_BIBLE, { title: about })}
      />
      <AccountRow
        testID="account-rate-app"
        title={translateText('rateLumoraBibleApp')}
        isGreyed={isOffline}
        onPress={guard(() => rateAppDialog(dispatch))}
      />
      <AccountRow
        testID="account-faq-item"
        title={translateText('faqs')}
        onPress={guard(showFaqs)}
      />
      <AccountRow
        testID="account-support-item"
        title={translateText('support')}
        disabled={isOffline}
        onPress={chat.showConversation}
      />
      <AccountRow
        noArrow
        title={translateText('learnMore')}
        isGreyed={isOffline}
        onPress={guard(() => openUrl(config.homePageUrl))}
      />
      <AccountRow
        noArrow
        testID="account-reset-cache"
        title={translateText('resetCache')}
        isGreyed={isOffline}
        onPress={guard(onResetCachePressed)}
      />
    </SectionHeader>
  )
}
