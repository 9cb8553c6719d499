import fs from 'node:fs'
import path from 'node:path'
import type { PhoneSystem } from '@dev/bundler/buildPhone'
import type { Phone } from '@dev/phones/support/createPhone'
import { look } from '@dev/phones/support/look'
import { visitScreens } from '@dev/phones/support/visitScreens'
import { command, ROOT } from './run'

const FOLDER = '.cache/pictures'

const useLightMode = ({ native }: Phone) =>
  void native.storage.values.set('isLightModeEnabled', 'true')

const useArabic = ({ native }: Phone) =>
  void Object.assign(native.device.settings, { languageTag: 'ar-EG', isRTL: true })

const PHONES: Record<string, { os: PhoneSystem; prepare?: (phone: Phone) => void }> = {
  'ios-dark': { os: 'ios' },
  'ios-light': { os: 'ios', prepare: useLightMode },
  'ios-arabic': { os: 'ios', prepare: useArabic },
  'android-dark': { os: 'android' },
  'android-light': { os: 'android', prepare: useLightMode },
}

command(async (names) => {
  for (const [name, { os, prepare }] of Object.entries(PHONES)) {
    if (names.length > 0 && !names.includes(name)) continue
    const folder = path.join(ROOT, FOLDER, name)
    fs.mkdirSync(folder, { recursive: true })
    await look(os, async ({ phone }) => {
      prepare?.(phone)
      // The app reads its settings at its start.
      phone.quit()
      await visitScreens(phone, (screen) => phone.picture(path.join(folder, `${screen}.png`)))
    })
    console.log(`The main screens are in ${FOLDER}/${name}.`)
  }
})
