import { useAnnouncement } from '@/platform/screenReader/useAnnouncement'

import { Text, type TextProps } from './Text'

/** A message that screen readers announce as soon as it shows. */
export function AlertText(props: TextProps & { children: string }) {
  useAnnouncement(props.children)
  return <Text role="alert" {...props} />
}
