import { Modal, type ModalProps } from 'react-native'

/**
 * Mounted only while it is visible. Browsers stack modals in the order in which they were mounted,
 * and one that still fades out would take the focus from what is pressed next, and so end the press.
 */
export function StackingModal({ visible = true, ...props }: ModalProps) {
  return visible && <Modal {...props} />
}
