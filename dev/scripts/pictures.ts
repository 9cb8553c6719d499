import fs from 'node:fs'
import path from 'node:path'
import type { PhoneSystem } from '@dev/bundler/buildPhone'
import type { Phone } from '@dev/phones/support/createPhone'
import { type PhoneScreen, SMALL_SCREEN } from '@dev/phones/camera/screens'
import { look } from '@dev/phones/support/look'
import { visitScreens } from '@dev/phones/support/visitScreens'
import { command, ROOT } from './run'

const FOLDER = path.join(ROOT, '.cache/pictures')
const README_FOLDER = path.join(ROOT, 'docs/screenshots')
/** The README shows these. */
const IN_README = [
  'ios-dark/discover',
  'ios-light/bible',
  'ios-dark/reader',
  'android-light/plan',
  'android-dark/films',
]

const useLightMode = ({ native }: Phone) =>
  void native.storage.values.set('isLightModeEnabled', 'true')

const useArabic = ({ native }: Phone) =>
  void Object.assign(native.device.settings, { languageTag: 'ar-EG', isRTL: true })

interface Look {
  os: PhoneSystem
  screen?: PhoneScreen
  prepare?: (phone: Phone) => void
}

const LOOKS: Record<string, Look> = {
  'ios-dark': { os: 'ios' },
  'ios-light': { os: 'ios', prepare: useLightMode },
  'ios-arabic': { os: 'ios', prepare: useArabic },
  'ios-small': { os: 'ios', screen: SMALL_SCREEN },
  'android-dark': { os: 'android' },
  'android-light': { os: 'android', prepare: useLightMode },
}

command(async (names) => {
  const known = Object.keys(LOOKS)
  const unknown = names.find((name) => !known.includes(name))
  if (unknown) throw new Error(`There is no phone "${unknown}": choose from ${known.join(', ')}.`)

  for (const [name, { os, screen, prepare }] of Object.entries(LOOKS)) {
    if (names.length > 0 && !names.includes(name)) continue
    fs.mkdirSync(path.join(FOLDER, name), { recursive: true })
    await look(
      os,
      async ({ phone }) => {
        prepare?.(phone)
        // The app reads its settings at its start.
        phone.quit()
        await visitScreens(phone, async (at) => {
          await phone.picture(path.join(FOLDER, name, `${at}.png`))
          if (IN_README.includes(`${name}/${at}`)) {
            await phone.picture(path.join(README_FOLDER, `${at}.webp`))
          }
        })
      },
      screen,
    )
    console.log(`The main screens are in .cache/pictures/${name}.`)
  }
})
