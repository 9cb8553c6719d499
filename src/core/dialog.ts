import type { ReactNode } from 'react'

export interface GlobalDialogOptions {
  title?: string
  supportingText?: string
  /** Announced by screen readers, for a dialog whose texts are all in `children`. */
  label?: string
  /** "OK" unless given. */
  confirmText?: string
  /** Without it there is no cancel action. */
  cancelText?: string
  onConfirm?: () => unknown
  /** `null` leaves the cancel action out even when it has a text. */
  onCancel?: (() => unknown) | null
  /** The dialog was closed without an action. */
  onDismiss?: () => unknown
  /** Rendered between the message and the actions. */
  children?: ReactNode
  /** For children that bring their own controls. */
  noActions?: boolean
  showCloseIcon?: boolean
  /** Keeps the dialog open after `onConfirm`; a handler that shows another dialog needs it. */
  displayNewDialogOnConfirm?: boolean
  /** A third action, inserted at `index` among the others. */
  tertiaryActionItem?: { text: string; onPress: () => unknown; index: number } | null
}

interface DialogHost {
  show(options: GlobalDialogOptions): void
  hide(): void
}

let current: DialogHost | undefined
let lastShown: GlobalDialogOptions | undefined

/** Registers `host` to render the app's dialog, until the returned function is called. */
export function registerDialog(host: DialogHost) {
  current = host
  return () => {
    if (current === host) current = undefined
  }
}

/** Shows the app's one dialog, replacing whatever it was showing. */
export function show(options: GlobalDialogOptions) {
  lastShown = options
  current?.show(options)
}

export function hide() {
  current?.hide()
}

/**
 * Closes the dialog if it offers a choice. Called before a link or a notification opens another screen, to
 * which the question would not belong. A plain message stays, since the user may not have read it yet.
 */
export function hideQuestion() {
  const { cancelText, tertiaryActionItem, noActions } = lastShown ?? {}
  if (cancelText || tertiaryActionItem || noActions) hide()
}
