import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useState } from 'react'

import { translateText } from '@/i18n/translate'
import { useToggleValueWithDelay } from '@/store/shared/hooks/useToggleValueWithDelay'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { BottomMenu, type MenuItem } from '../BottomMenu'
import { IconButton } from '../IconButton'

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
  const closeThen = useToggleValueWithDelay(setIsVisible)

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

  return (
    <BottomMenu
      testID={menuTestID}
      visible={isVisible}
      onClose={() => setIsVisible(false)}
      actions={actions.map((item) => ({ ...item, onPress: () => closeThen(item.onPress) }))}
    />
  )
}

const useStyles = makeStyles(() => ({ button: { marginEnd: s(16) } }))
