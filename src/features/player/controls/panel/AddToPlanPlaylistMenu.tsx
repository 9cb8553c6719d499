/*
 * Shows a bottom sheet with two large tiles, one for adding to a playlist and one for adding to a
 * plan. It holds no state: the caller decides when the sheet is visible and what a press does.
 */
import { View } from 'react-native'

import { BottomSheet } from '@/components/overlays/BottomSheet'
import { Button } from '@/components/controls/Button'
import { Icon, type IconName } from '@/components/Icon'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

interface ChoiceProps {
  icon: IconName
  text: string
  analyticsName: string
  onPress: () => void
  testID: string
}

/**
 * `text` stays in `button`, so it reaches `Button` as a prop and is also drawn below the icon as
 * its content.
 */
function Choice({ icon, ...button }: ChoiceProps) {
  const styles = useStyles()
  return (
    <Button {...button} type={ButtonTypes.RAISED_GREY} style={styles.choice}>
      <Icon name={icon} size={s(40)} />
      <Text variant="subtitleTwo" numberOfLines={2} style={styles.centred}>
        {button.text}
      </Text>
    </Button>
  )
}

interface Props {
  visible: boolean
  onClose: () => void
  onAddToPlaylist: () => void
  onAddToPlan: () => void
}

/**
 * `sheet` holds the remaining props, `visible` and `onClose`. A tile runs just its own handler and
 * does not call `onClose` here.
 */
export function AddToPlanPlaylistMenu({ onAddToPlaylist, onAddToPlan, ...sheet }: Props) {
  const styles = useStyles()
  return (
    <BottomSheet {...sheet} aria-label={translateText('addToEllipses')} testID="add-to-menu">
      <Text variant="headingSix" role="heading" style={styles.centred}>
        {translateText('addToEllipses')}
      </Text>
      <View style={styles.choices}>
        <Choice
          icon="view-playlist"
          text={translateText('playlist')}
          analyticsName="addToPlaylist"
          onPress={onAddToPlaylist}
          testID="add-to-playlist"
        />
        <Choice
          icon="clipboard-text"
          text={translateText('plan')}
          analyticsName="addToPlan"
          onPress={onAddToPlan}
          testID="add-to-plan"
        />
      </View>
    </BottomSheet>
  )
}

/**
 * Two tiles of 155, the gap of 17 and the padding of 16 on both sides need 359 scaled units. On a
 * narrower sheet `flexShrink` lets the tiles give way.
 */
const useStyles = makeStyles((colors) => ({
  centred: { textAlign: 'center' },
  choices: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: s(17),
    marginTop: vs(8),
    paddingHorizontal: s(16),
  },
  choice: {
    flexDirection: 'column',
    flexShrink: 1,
    gap: s(12),
    width: s(155),
    height: s(144),
    paddingHorizontal: s(8),
    borderRadius: s(12),
    backgroundColor: colors.page,
  },
}))
