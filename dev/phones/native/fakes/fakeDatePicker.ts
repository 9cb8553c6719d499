import type { Bridge } from '../bridge'

const actions = { RNCDatePicker: 'dateSetAction', RNCTimePicker: 'timeSetAction' }

/** Android's date and time dialogs. One stays open until the test chooses a date. */
export function fakeDatePicker(bridge: Bridge) {
  let close: ((timestamp: number) => void) | undefined

  for (const [name, action] of Object.entries(actions)) {
    bridge.addTurboModule(name, {
      open: () =>
        new Promise((resolve) => {
          close = (timestamp) => resolve({ action, timestamp, utcOffset: 0 })
        }),
      dismiss: async () => true,
    })
  }

  return {
    isOpen: () => close !== undefined,
    choose(date: Date) {
      close?.(date.getTime())
      close = undefined
    },
  }
}
