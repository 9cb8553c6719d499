import { ButtonTypes } from '@/core/appTypes'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'

import { Button, type ButtonProps } from './Button'

/** Stands above the playlists or plans to which something can be added, and makes a new one. */
export function CreateButton(props: ButtonProps) {
  const styles = useStyles()
  return <Button {...props} type={ButtonTypes.RAISED_BRAND} style={styles.button} />
}

const useStyles = makeStyles(() => ({ button: { marginHorizontal: layout.SCREEN_MARGIN } }))
