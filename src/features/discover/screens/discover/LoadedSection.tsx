import type { ReactNode } from 'react'
import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { SectionHeader } from '@/components/list/SectionHeader'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'

export interface SectionLoad {
  isLoading: boolean
  hasFailed: boolean
}

interface Props extends SectionLoad {
  title: string
  isEmpty: boolean
  /** The usual height of the content, reserved so that the sections below stay in place. */
  height: number
  onViewAll?: () => void
  testID: string
  children: ReactNode
}

/** A section that loads and fails by itself. It is left out when there is nothing to show. */
export function LoadedSection(props: Props) {
  const { title, isEmpty, isLoading, hasFailed, height, onViewAll, testID, children } = props
  const styles = useStyles()
  const { isConnected } = useHasConnection()
  const canRetry = hasFailed && isConnected
  if (isEmpty && !isLoading && !canRetry) return null

  const placeholder = canRetry ? (
    <View style={styles.failure}>
      <Text variant="bodyTextTwo" color="secondaryText" style={styles.message}>
        {translateText('somethingWentWrong')}
      </Text>
      <Button
        type={ButtonTypes.GHOST_LIGHT}
        text={translateText('tryAgain')}
        onPress={retryFailed}
        style={styles.retry}
      />
    </View>
  ) : (
    <LoadingIndicator />
  )

  return (
    <View testID={testID}>
      <SectionHeader
        title={title}
        rightTitle={onViewAll && !isEmpty && translateText('viewAll')}
        onRightTitlePress={onViewAll}
      >
        <View style={{ minHeight: height }}>{isEmpty ? placeholder : children}</View>
      </SectionHeader>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  failure: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
  message: { textAlign: 'center' },
  retry: { marginVertical: 0 },
}))
