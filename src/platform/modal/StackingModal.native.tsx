import { type ReactNode, useId, useLayoutEffect, useSyncExternalStore } from 'react'
import { Modal, type ModalProps, StyleSheet, View } from 'react-native'

import { modalStack } from './modalStack'

type Props = Omit<ModalProps, 'onRequestClose' | 'onDismiss'> & { onRequestClose?: () => void }

/**
 * iOS presents only one of two sibling modals, and loses the other. So a modal that opens over
 * another is rendered inside that one's native modal, where it sees that one's React contexts.
 */
export function StackingModal({ visible = true, onRequestClose, children, ...props }: Props) {
  const id = useId()
  const isHost = useSyncExternalStore(modalStack.subscribe, () => modalStack.getHostId() === id)

  useLayoutEffect(() => {
    if (visible) modalStack.put({ id, content: children, onRequestClose })
  }, [id, visible, children, onRequestClose])

  useLayoutEffect(() => (visible ? () => modalStack.remove(id) : undefined), [id, visible])

  return (
    <Modal
      {...props}
      visible={visible && isHost}
      onRequestClose={() => modalStack.getLayers().at(-1)?.onRequestClose?.()}
      onDismiss={modalStack.endDismissal}
    >
      <Layers isHost={isHost}>{children}</Layers>
    </Modal>
  )
}

function Layers({ isHost, children }: { isHost: boolean; children: ReactNode }) {
  const layers = useSyncExternalStore(modalStack.subscribe, modalStack.getLayers)
  const guests = isHost ? layers.slice(1) : []

  return [{ id: 'own', content: children }, ...guests].map(({ id, content }, index) => {
    const isCovered = index < guests.length
    return (
      <View
        key={id}
        aria-hidden={isCovered}
        style={[StyleSheet.absoluteFill, isCovered && styles.covered]}
      >
        {content}
      </View>
    )
  })
}

const styles = StyleSheet.create({ covered: { pointerEvents: 'none' } })
