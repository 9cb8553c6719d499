import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useState } from 'react'

import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { BottomMenu, type MenuItem } from '../BottomMenu'
import { IconButton } from '../IconButton'

/** Lets the menu close first: iOS shows one modal at a time. */
const ACTION_DELAY = 400

interface Props {
  actions: MenuItem[]
  /** The button's. */
  testID: string
  menuTestID?: string
}

/** A screen's menu, and the header's button that opens it. */
export function HeaderMenu({ actions, testID, menuTestID = 'bottomMenu' }: Props) {
  const styles = useStyles()
  const navigation = useNavigation()
  const [isVisible, setIsVisible] = useState(false)

  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <IconButton
          name="more-horiz"
          aria-label={translateText('more')}
          testID={testID}
          onPress={() => setIsVisible(true)}
          style={styles.button}
        />
      ),
    })
    return () => navigation.setOptions({ headerRight: undefined })
  }, [navigation, styles, testID])

  function choose({ onPress }: MenuItem) {
    // The menu can still be pressed while it fades out.
    if (!isVisible) return
    setIsVisible(false)
    setTimeout(onPress, ACTION_DELAY)
  }

  return (
    <BottomMenu
      testID={menuTestID}
      visible={isVisible}
      onClose={() => setIsVisible(false)}
      actions={actions.map((item) => ({ ...item, onPress: () => choose(item) }))}
    />
  )
}

const useStyles = makeStyles(() => ({ button: { marginEnd: s(16) } }))
