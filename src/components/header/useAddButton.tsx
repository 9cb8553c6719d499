import { useLayoutEffect } from 'react'

import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { IconButton } from '../controls/IconButton'
import { useSetHeader } from './headerOptions'

interface AddButton {
  testID: string
  isShown: boolean
  /** Must be memoised. Without a connection the button says so instead. */
  onPress: () => void
}

/** Puts the "+" of a list into its screen's header. */
export function useAddButton({ testID, isShown, onPress }: AddButton) {
  const styles = useStyles()
  const setHeader = useSetHeader()
  const onPressOnline = useNoConnectionCallback(onPress)

  useLayoutEffect(() => {
    const button = () => (
      <IconButton
        name="add"
        aria-label={translateText('add')}
        testID={testID}
        onPress={onPressOnline}
        style={styles.button}
      />
    )
    setHeader({ headerRight: isShown ? button : undefined })
  }, [setHeader, isShown, onPressOnline, styles, testID])
}

const useStyles = makeStyles(() => ({ button: { marginEnd: s(16) } }))
