import { useLayoutEffect, useState } from 'react'

import { translateText } from '@/i18n/translate'
import { useToggleValueWithDelay } from '@/store/shared/hooks/useToggleValueWithDelay'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { BottomMenu, type MenuItem } from '../overlays/BottomMenu'
import { IconButton } from '../controls/IconButton'
import { useSetHeader } from './headerOptions'

/** Lets the menu close before the chosen action runs. */
const MENU_DELAY = 150

interface Props {
  actions: MenuItem[]
  /** The test ID of the header's button. */
  testID: string
  menuTestID?: string
}

/** A screen's menu, and the header's button that opens it. */
export function HeaderMenu({ actions, testID, menuTestID = 'bottomMenu' }: Props) {
  const styles = useStyles()
  const setHeader = useSetHeader()
  const [isVisible, setIsVisible] = useState(false)
  const closeThen = useToggleValueWithDelay(setIsVisible, MENU_DELAY)

  useLayoutEffect(() => {
    setHeader({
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
    return () => setHeader({ headerRight: undefined })
  }, [setHeader, styles, testID])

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
