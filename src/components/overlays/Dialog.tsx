/*
 * Turns dialog options into a modal panel with scrolling content above a row of buttons.
 * `listActions` builds the buttons and `run` handles their presses, while the backdrop, "back" and
 * the close icon go through `close`. The parent owns the visibility: both paths only report the
 * new value through `setIsVisible`.
 */
import { ScrollView, View } from 'react-native'

import { ButtonTypes } from '@/core/appTypes'
import type { GlobalDialogOptions } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'

import { AppModal } from './AppModal'
import { Button } from '../controls/Button'
import { IconButton } from '../controls/IconButton'
import { Text } from '../Text'

interface DialogProps extends GlobalDialogOptions {
  visible: boolean
  setIsVisible: (visible: boolean) => void
  testID?: string
}

interface Action {
  id: string
  text: string
  /**
   * Without a handler the button just closes the dialog.
   */
  onPress?: () => unknown
  staysOpen?: boolean
}

/**
 * Lists the buttons in display order. The tertiary item goes in last, so its index counts a cancel
 * button that is already there: index 1 gives cancel, tertiary, confirm, but confirm, tertiary
 * when there is no cancel.
 */
function listActions(options: GlobalDialogOptions): Action[] {
  const { confirmText = 'OK', cancelText, onConfirm, onCancel, tertiaryActionItem } = options
  const actions: Action[] = [
    {
      id: 'confirm',
      text: confirmText,
      onPress: onConfirm,
      staysOpen: options.displayNewDialogOnConfirm,
    },
  ]
  // An `onCancel` of null hides the button even when it has a text; undefined keeps it, and it
  // then only closes.
  if (cancelText && onCancel !== null) {
    actions.unshift({ id: 'cancel', text: cancelText, onPress: onCancel })
  }
  if (tertiaryActionItem) {
    actions.splice(tertiaryActionItem.index, 0, { id: 'tertiary', ...tertiaryActionItem })
  }
  return actions
}

/** For screens that manage a dialog's state themselves; all others call `show` of `core/dialog`. */
export function Dialog({ visible, setIsVisible, testID = 'dialog', ...options }: DialogProps) {
  const { title, supportingText, children, showCloseIcon, noActions } = options
  const styles = useStyles()

  // Calls `onDismiss` but not `onCancel`; the cancel button does the opposite. The check keeps a
  // second tap during the fade from reporting the dismissal twice.
  function close() {
    if (visible) options.onDismiss?.()
    setIsVisible(false)
  }

  function run({ onPress, staysOpen = false }: Action) {
    // The dialog can still be pressed while it fades out; a double tap must not act twice.
    if (!visible) return
    // Only a synchronous throw keeps the dialog open. A promise that the action returns is not
    // awaited, so the dialog closes before it settles.
    try {
      onPress?.()
    } catch {
      // The action did not happen, so the dialog stays open.
      return
    }
    // Comes after the action, so that a confirm with `displayNewDialogOnConfirm` ends with the
    // dialog visible.
    setIsVisible(staysOpen)
  }

  // The label is the first of title, text and `label` that is not empty, as `||` also skips empty
  // strings.
  return (
    <AppModal
      visible={visible}
      aria-label={title || supportingText || options.label || ''}
      onDismiss={close}
      style={styles.placement}
    >
      <View testID={testID} style={styles.panel}>
        <ScrollView
          bounces={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[
            styles.content,
            showCloseIcon && !title && styles.belowCloseIcon,
            noActions && !children && styles.withoutActions,
          ]}
        >
          {!!title && (
            <Text
              variant="headingSix"
              role="heading"
              style={[styles.text, showCloseIcon && styles.besideCloseIcon]}
            >
              {title}
            </Text>
          )}
          {!!supportingText && (
            <Text color="bodyText" style={styles.text}>
              {supportingText}
            </Text>
          )}
          {!!children && <View style={styles.children}>{children}</View>}
        </ScrollView>
        {!noActions && (
          <View style={styles.actions}>
            {listActions(options).map((action) => (
              <Button
                key={action.id}
                testID={`dialog-${action.id}`}
                type={ButtonTypes.FLAT_LIGHT}
                text={action.text}
                onPress={() => run(action)}
                style={styles.action}
              />
            ))}
          </View>
        )}
        {showCloseIcon && (
          <IconButton
            name="close"
            testID="dialog-close"
            aria-label={translateText('close')}
            size={vs(20)}
            hitSlop={10}
            onPress={close}
            style={styles.closeIcon}
          />
        )}
      </View>
    </AppModal>
  )
}

/**
 * The panel stops at 85% of the height, and the content scrolls within it. `belowCloseIcon` and
 * `besideCloseIcon` keep the text clear of the absolutely placed icon, from above or from the
 * side.
 */
const useStyles = makeStyles((colors) => ({
  placement: { justifyContent: 'center', paddingHorizontal: layout.SCREEN_MARGIN },
  panel: {
    maxHeight: '85%',
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colors.page,
    boxShadow: '0 12px 32px #00000052',
  },
  content: { paddingTop: ms(24), gap: ms(12) },
  belowCloseIcon: { paddingTop: ms(44) },
  withoutActions: { paddingBottom: ms(24) },
  text: { paddingHorizontal: layout.SCREEN_MARGIN },
  besideCloseIcon: { paddingEnd: ms(48) },
  children: { alignSelf: 'stretch' },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', padding: ms(8) },
  action: { maxWidth: '100%', marginVertical: 0 },
  closeIcon: { position: 'absolute', top: vs(5), end: vs(5) },
}))
