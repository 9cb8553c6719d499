import { memo } from 'react'

import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { Icon, type IconName } from '../Icon'

interface Props {
  name: IconName
  color: string
}

/** The icon of a tab, or the chevron of a header or menu. */
export const NavIcon = memo(function NavIcon({ name, color }: Props) {
  return <Icon name={name} color={color} style={useStyles().icon} />
})

const useStyles = makeStyles(() => ({ icon: { marginTop: vs(2) } }))
