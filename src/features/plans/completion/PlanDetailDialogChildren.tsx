/*
 * Renders the picture, title and buttons of the dialog that follows a completed day. A bonus link
 * decides the layout: with one, the text offers it and the buttons are skip and view; without one,
 * ok is the sole button. Each button goes through Action, which closes the dialog before it does
 * anything else.
 */
import { Image, View } from 'react-native'

import { openUrl } from '@/components/openUrl'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { hide } from '@/core/dialog'
import { toCapitals } from '@/i18n/toCapitals'
import { translateText } from '@/i18n/translate'
import dayCompleted from '@/resources/images/day_completed.png'
import planCompleted from '@/resources/images/plan_completed.png'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, s, vs } from '@/theme/scale'

import type { CompletedDay } from './completionActions'

/** Lets this dialog close before the next one asks about leaving the app. */
const LINK_DELAY = 1000

interface Props extends CompletedDay {
  title: string
  /**
   * Runs for ok alone, so it is not called for a day with a bonus link, whichever button is
   * pressed.
   */
  onOkPress: () => void
}

/** The body of the dialog after a completed day. */
export function PlanDetailDialogChildren(props: Props) {
  // An empty bonusLink counts as none, like null or undefined. The number appears just in the
  // bonus question, since the title comes ready-made from the caller.
  const { title, number, isPlanComplete, bonusLink, onOkPress } = props
  const styles = useStyles()

  return (
    <>
      <View style={styles.message}>
        <Image
          aria-hidden
          source={isPlanComplete ? planCompleted : dayCompleted}
          style={styles.picture}
        />
        <Text variant="headingSix" role="heading" style={styles.text}>
          {title}
        </Text>
        {!!bonusLink && (
          <Text variant="bodyTextTwo" style={styles.text}>
            {translateText('wouldYouLikeToView', { number })}
          </Text>
        )}
      </View>
      <View style={styles.actions}>
        {bonusLink ? (
          <>
            <Action name="skip" />
            <View style={styles.separator} />
            <Action name="view" onPress={() => setTimeout(() => openUrl(bonusLink), LINK_DELAY)} />
          </>
        ) : (
          <Action name="ok" onPress={onOkPress} />
        )}
      </View>
    </>
  )
}

/**
 * The name serves as translation key and as the start of the test ID. Without onPress, as for
 * skip, a press does no more than close the dialog.
 */
function Action({ name, onPress }: { name: 'skip' | 'view' | 'ok'; onPress?: () => unknown }) {
  const styles = useStyles()
  return (
    <Touchable
      testID={`${name}-button`}
      onPress={() => {
        // Comes first, so that a dialog shown by onPress is not the one that gets hidden.
        hide()
        onPress?.()
      }}
      style={styles.action}
    >
      <Text variant="buttonText" color="brand" style={styles.label}>
        {toCapitals(translateText(name))}
      </Text>
    </Touchable>
  )
}

/**
 * The picture's radius is half its side, which makes it round. Each action has flex 1, so two
 * share the row equally and a lone ok fills it.
 */
const useStyles = makeStyles((colors) => ({
  message: {
    alignItems: 'center',
    gap: vs(12),
    paddingHorizontal: layout.SCREEN_MARGIN,
    paddingBottom: vs(24),
    borderBottomWidth: 1,
    borderColor: colors.tint,
  },
  picture: {
    width: s(140),
    height: s(140),
    marginBottom: vs(8),
    // The pictures are as dark at their foot as the dialog in the dark theme.
    borderWidth: 2,
    borderColor: colors.tint,
    borderRadius: s(70),
  },
  text: { textAlign: 'center' },
  actions: { flexDirection: 'row' },
  action: { flex: 1, justifyContent: 'center', minHeight: vs(56), padding: ms(8) },
  separator: { width: 1, backgroundColor: colors.tint },
  label: { textAlign: 'center', textTransform: 'uppercase' },
}))
