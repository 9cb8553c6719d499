import type { ReactNode } from 'react'
import { View, type StyleProp, type ViewStyle } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { Icon } from '../Icon'
import type { Availability } from './ListRow'

const contentTypeIcons = [
  { type: 'audio', icon: 'volume-up' },
  { type: 'text', icon: 'view-paragraph' },
] as const

interface Props {
  data: Availability
  containerStyle?: StyleProp<ViewStyle>
  /** Icons that follow in the same row. */
  children?: ReactNode
}

/** Whether a Bible can be heard and read: bright for yes, dimmed for no, nothing for unknown. */
export function ContentTypeIcons({ data, containerStyle, children }: Props) {
  const styles = useStyles()
  const colors = useColors()
  return (
    <View style={[styles.row, containerStyle]}>
      {contentTypeIcons
        .filter(({ type }) => type in data)
        .map(({ type, icon }) => (
          <Icon
            key={type}
            name={icon}
            size={s(15)}
            color={data[type] ? colors.activeIcon : colors.disabledIcon}
            testID={`content-type-${type}`}
          />
        ))}
      {children}
    </View>
  )
}

const useStyles = makeStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: s(12) },
}))
