import { useLayoutEffect, useState } from 'react'

import { type GlobalDialogOptions, registerDialog } from '@/core/dialog'

import { Dialog } from './Dialog'

/** Renders the dialog passed to `show` of `core/dialog`. Mounted once, by the root. */
export function GlobalDialog() {
  const [options, setOptions] = useState<GlobalDialogOptions>()
  const [visible, setIsVisible] = useState(false)

  // A layout effect, so that it is ready for the effects of screens mounted along with it.
  useLayoutEffect(
    () =>
      registerDialog({
        show(newOptions) {
          setOptions(newOptions)
          setIsVisible(true)
        },
        hide: () => setIsVisible(false),
      }),
    [],
  )

  return options && <Dialog {...options} visible={visible} setIsVisible={setIsVisible} />
}
