import type { Bridge } from '../bridge'

/** Android's date dialog. It stays open until the stretch chooses a date. */
export function fakeDatePicker(bridge: Bridge) {
  let close: ((result: object) => void) | undefined

  bridge.addTurboModule('RNCDatePicker', {
    open: () => new Promise((resolve) => (close = resolve)),
    dismiss: async () => true,
  })

  return {
    isOpen: () => close !== undefined,
    choose(date: Date) {
      close?.({ action: 'dateSetAction', timestamp: date.getTime(), utcOffset: 0 })
      close = undefined
    },
  }
}
