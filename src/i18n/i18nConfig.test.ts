import * as direction from '@/platform/direction/direction'
import { deviceLocale } from '@/platform/locale/locale'

import { dictionaries } from './dictionaries'
import { areTextsMissing, setI18nConfig } from './i18nConfig'
import { translateText } from './translate'

jest.mock('./dictionaries', () => ({ dictionaries: {} }))
jest.mock('@/platform/direction/direction', () => ({ setRTL: jest.fn() }))

const german = { default: { dayNumber: 'Tag {{number}}', connectWTLTextCTA: '' } }

it('shows the chosen dictionary, and English where it lacks a key', async () => {
  dictionaries.de = () => Promise.resolve(german)
  await setI18nConfig('de')
  expect(translateText('dayNumber', { number: 0 })).toBe('Tag 0')
  expect(translateText('connectWTLTextCTA')).toBe('')
  expect(translateText('addToName', { name: '$& {{name}}' })).toBe('Add to $& {{name}}')

  await setI18nConfig('en')
  expect(translateText('dayNumber', { number: 3 })).toBe('Day 3')
})

it('keeps a right-to-left text in order when it begins with a Latin name', async () => {
  const arabic = { dayNumber: 'يوم {{number}}', decisionCardMessage: '{{uname}} قبلت {{date}}' }
  dictionaries.ar = () => Promise.resolve({ default: arabic })
  await setI18nConfig('ar')
  const card = translateText('decisionCardMessage', { uname: 'Ann', date: '5/1/2024' })
  expect(card).toBe('\u200fAnn قبلت 5/1/2024')
  expect(translateText('dayNumber', { number: 3 })).toBe('يوم 3')
})

it.each([
  ['ar', { locale: 'ar', iso: 'arb', languageName: 'Arabic' }, true],
  ['az', { locale: 'az', iso: 'aze', languageName: 'Azerbaijani' }, false],
  ['zh_TW', { locale: 'zh_TW', iso: 'yue', languageName: 'Chinese' }, false],
  ['constructor', { locale: 'en', iso: 'eng', languageName: 'English' }, false],
])('chooses by the key %s', async (key, language, rightToLeft) => {
  expect(await setI18nConfig(key)).toEqual(language)
  expect(direction.setRTL).toHaveBeenLastCalledWith(rightToLeft)
})

it.each([
  [['pt-BR'], 'pt-BR'],
  [['sw-KE', 'es-419', 'en-US'], 'es'],
  [['zh-Hans-HK'], 'zh'],
  [['zh-HK'], 'zh_TW'],
  [['iw-IL'], 'he'],
  [['sw'], 'en'],
])('follows the device languages %j without a key', async (languages, locale) => {
  jest.spyOn(deviceLocale, 'languages').mockReturnValueOnce(languages)
  expect(await setI18nConfig('')).toMatchObject({ locale })
})

it('shows English when the dictionary cannot be fetched, unless the user has just chosen it', async () => {
  dictionaries.de = () => Promise.reject(new Error('offline'))
  await setI18nConfig('de')
  expect(translateText('dayNumber', { number: 3 })).toBe('Day 3')
  expect(areTextsMissing()).toBe(true)

  dictionaries.fr = () => Promise.resolve({ default: { dayNumber: 'Jour {{number}}' } })
  await setI18nConfig('fr')
  await expect(setI18nConfig('de', { mustLoad: true })).rejects.toThrow()
  expect(translateText('dayNumber', { number: 3 })).toBe('Jour 3')
  expect(areTextsMissing()).toBe(false)
})

it('keeps the later choice when an earlier dictionary arrives after it', async () => {
  dictionaries.de = () => new Promise((resolve) => setTimeout(resolve, 5, german))
  const [first] = await Promise.all([setI18nConfig('de'), setI18nConfig('en')])
  expect(first.locale).toBe('en')
  expect(translateText('dayNumber', { number: 3 })).toBe('Day 3')
})
