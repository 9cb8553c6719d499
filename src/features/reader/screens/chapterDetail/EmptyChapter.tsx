import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { Icon } from '@/components/Icon'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import type { ReaderTheme } from '../../readerThemes'
import { getVersePadding } from '../../text/useVerseAppearance'
import { CopyrightRow } from './CopyrightRow'

const reasons = {
  empty: { icon: 'book-open-page-variant', text: 'noContentAvailable' },
  offline: { icon: 'not-available', text: 'noNetworkConnection' },
  failed: { icon: 'error', text: 'somethingWentWrong' },
} as const

interface Props {
  bibleId: string
  theme: ReaderTheme
  hasFailed: boolean
}

/** Says why there is nothing to read. */
export function EmptyChapter({ bibleId, theme, hasFailed }: Props) {
  const styles = useStyles()
  const { isConnected } = useHasConnection()
  const failure = isConnected ? 'failed' : 'offline'
  const reason = hasFailed ? failure : 'empty'
  const { icon, text } = reasons[reason]

  return (
    <View style={styles.page} testID={`chapter-${reason}`}>
      <View style={styles.message}>
        <Icon name={icon} size={s(56)} color={theme.emptyPage} />
        <Text variant="bodyTextTwo" style={[styles.text, { color: theme.text }]}>
          {translateText(text)}
        </Text>
        {reason === 'failed' && (
          <Button
            type={ButtonTypes.RAISED_BRAND}
            text={translateText('tryAgain')}
            onPress={retryFailed}
            style={styles.retry}
          />
        )}
      </View>
      {reason === 'empty' && !!bibleId && <CopyrightRow bibleId={bibleId} theme={theme} />}
    </View>
  )
}

const useStyles = makeStyles(() => ({
  page: { flex: 1, paddingHorizontal: layout.SCREEN_MARGIN - getVersePadding() },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: s(16) },
  text: { textAlign: 'center' },
  retry: { alignSelf: 'center', minWidth: s(180) },
}))
