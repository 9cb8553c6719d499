/*
 * Opens a bottom menu over a loading skeleton, so that the overlay can be seen against placeholder
 * content.
 */
import { useState } from 'react'

import { BottomMenu } from '@/components/overlays/BottomMenu'
import { Button } from '@/components/controls/Button'
import { ListItemLoader } from '@/components/loading/ListItemLoader'

export default function MenuOverSkeleton() {
  const [visible, setVisible] = useState(false)
  // Serves both dismissal and the actions, so choosing an enabled one just closes the menu. The
  // long title tests wrapping, and the last action tests the disabled look.
  const close = () => setVisible(false)
  return (
    <>
      <ListItemLoader hasFilterCircles hasSearchBar />
      <Button text="Open menu" onPress={() => setVisible(true)} style={{ marginHorizontal: 24 }} />
      <BottomMenu
        visible={visible}
        onClose={close}
        testID="menu"
        actions={[
          { title: 'Share', icon: 'share', onPress: close },
          { title: 'Add this passage to a plan or to a playlist', icon: 'add', onPress: close },
          { title: 'Download', icon: 'file-download', onPress: close, isDisabled: true },
        ]}
      />
    </>
  )
}
