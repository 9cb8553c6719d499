import { dictionaries } from './dictionaries'
import english from './locales/en.json'
import { isTextKey } from './translate'
import { localeKeys } from './translationInfo'

/** Some dictionaries carry these, though no screen looks them up. */
const RETIRED_KEYS = ['addTo', 'dayIsEmpty', 'unexpectedErrorOccurred']
const PLACEHOLDER = /\{\{\w+\}\}/g

function findFault([key, text]: [string, string]) {
  if (!isTextKey(key)) return RETIRED_KEYS.includes(key) ? [] : [`${key}: unknown key`]
  const known: string[] = english[key].match(PLACEHOLDER) ?? []
  const rest = text.replace(PLACEHOLDER, (found) => (known.includes(found) ? '' : found))
  return /[{}]/.test(rest) ? [`${key}: broken or unknown placeholder in "${text}"`] : []
}

it.each(localeKeys.filter((locale) => !locale.startsWith('en')))(
  '%s loads, with known keys and placeholders only',
  async (locale) => {
    const { date: _, ...texts } = (await dictionaries[locale]?.())?.default ?? {}
    expect(texts).toHaveProperty('myBible')
    expect(Object.entries(texts).flatMap(findFault)).toEqual([])
  },
)
