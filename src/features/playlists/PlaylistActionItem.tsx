import { View } from 'react-native'

import { Icon } from '@/components/Icon'
import { Text } from '@/components/Text'
import { secondsToTime } from '@/core/utils/timeUtils'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

interface Props {
  completed: boolean
  /** Seconds. */
  duration: number
  isForPlans: boolean
}

/** The end of a passage's row: its length, or a check mark once it is completed. */
export function PlaylistActionItem({ completed, duration, isForPlans }: Props) {
  const styles = useStyles()
  const color = useColors().secondaryText
  if (completed) return <Icon name="check" color={color} testID="item-completed" />
  return (
    <View style={styles.row}>
      {isForPlans && <Icon name="play-arrow" color={color} />}
      {duration > 0 && (
        <Text variant="bodyTextTwo" color="secondaryText">
          {secondsToTime(duration)}
        </Text>
      )}
    </View>
  )
}

const useStyles = makeStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: s(4) },
}))
