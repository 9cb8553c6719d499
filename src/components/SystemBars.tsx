import { memo } from 'react'

import { NavigationBar, StatusBar } from '@/platform/systemBars/systemBars'

interface Props {
  /** Of their icons: "light" belongs on a dark screen. */
  style: 'light' | 'dark'
  hidden?: boolean
}

/**
 * The status bar, and Android's navigation bar with the back button. The component that was mounted
 * last decides.
 */
export const SystemBars = memo(function SystemBars({ style, hidden = false }: Props) {
  return (
    <>
      <StatusBar style={style} hidden={hidden} animated />
      <NavigationBar style={style} hidden={hidden} />
    </>
  )
})
