import { vs } from '@/theme/scale'

import { Icon, type IconName } from './Icon'

/** The icon of a tab, or the chevron of a header or menu. */
export function NavIcon({ name, color }: { name: IconName; color: string }) {
  return <Icon name={name} color={color} style={{ marginTop: vs(2) }} />
}
