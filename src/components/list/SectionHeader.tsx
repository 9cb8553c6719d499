import type { ReactNode } from 'react'
import { Pressable, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'

import { Text } from '../Text'
import { Touchable } from '../controls/Touchable'

interface Props {
  title: string
  /** With `onRightTitlePress` the label of the action; without it, an element to render there. */
  rightTitle?: ReactNode
  /** A press on the title does the same. */
  onRightTitlePress?: () => void
  titleStyle?: StyleProp<TextStyle>
  rightTitleStyle?: StyleProp<TextStyle>
  titleContainerStyle?: StyleProp<ViewStyle>
  children?: ReactNode
}

export function SectionHeader({ title, rightTitle, onRightTitlePress, children, ...added }: Props) {
  const styles = useStyles()
  const sharedStyles = useSharedStyles()

  const heading = (
    <Text
      variant="headingSix"
      role="heading"
      numberOfLines={2}
      style={[styles.title, added.titleStyle]}
    >
      {title}
    </Text>
  )

  return (
    <View style={sharedStyles.pageBackground}>
      <View style={[sharedStyles.rowTitleContainer, styles.row, added.titleContainerStyle]}>
        {onRightTitlePress ? (
          // Keyboards and screen readers reach the same action through its button.
          <Pressable
            accessible={false}
            tabIndex={-1}
            onPress={onRightTitlePress}
            style={styles.title}
          >
            {heading}
          </Pressable>
        ) : (
          heading
        )}
        {!!rightTitle &&
          (onRightTitlePress ? (
            <Touchable hitSlop={8} onPress={onRightTitlePress} style={styles.action}>
              <Text
                variant="caption"
                color="bodyText"
                numberOfLines={1}
                style={added.rightTitleStyle}
              >
                {rightTitle}
              </Text>
            </Touchable>
          ) : (
            rightTitle
          ))}
      </View>
      {children}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  row: { gap: 8, paddingVertical: vs(12) },
  title: { flexShrink: 1 },
  action: {
    justifyContent: 'center',
    height: vs(31),
    maxWidth: '50%',
    paddingHorizontal: ms(14),
    borderWidth: 1,
    borderRadius: 20,
    borderColor: colors.text,
  },
}))
