/*
 * Shows a plan's name, its author and the buttons passed as children. The placeholder and the
 * loaded plan both use it, so the texts stay where they are when one replaces the other.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'

import { NameHeading } from '@/components/NameHeading'
import { Text } from '@/components/Text'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

interface Props {
  /**
   * If undefined or empty, the heading is left out.
   */
  planName: string | undefined
  planUserName: string | undefined
  isSelfAuthored: boolean
  /** The buttons. */
  children?: ReactNode
}

export function PlanDetailHeader({ planName, planUserName, isSelfAuthored, children }: Props) {
  const styles = useStyles()
  // The user's own plan says "you" and needs no name. If neither is known, the whole line is
  // dropped, so it never ends in "undefined".
  const author = isSelfAuthored ? translateText('you') : planUserName
  return (
    <View style={styles.header} testID="header">
      {!!planName && <NameHeading name={planName} style={styles.text} />}
      {!!author && (
        <Text variant="bodyTextTwo" color="secondaryText" style={[styles.text, styles.author]}>
          {`${translateText('planBy')} ${author}`}
        </Text>
      )}
      {children}
    </View>
  )
}

const useStyles = makeStyles(() => ({
  header: { paddingHorizontal: layout.SCREEN_MARGIN },
  text: { textAlign: 'center' },
  author: { marginTop: vs(4), marginBottom: vs(8) },
}))
