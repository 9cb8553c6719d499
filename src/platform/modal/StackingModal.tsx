import { useState } from 'react'
import { Modal, type ModalProps } from 'react-native'

/** A browser stacks modals in the order in which they were mounted, so each opening mounts anew. */
export function StackingModal({ visible = true, ...props }: ModalProps) {
  const [last, setLast] = useState({ visible, openings: 0 })
  if (last.visible !== visible) setLast({ visible, openings: last.openings + Number(visible) })
  return <Modal key={last.openings} {...props} visible={visible} />
}
