import { ListItemTypes } from '@/core/appTypes'
import { blackListedBibles } from '@/core/bibleLists'
import type { Bible, WireBible } from '@/core/records/bible'
import type { BibleDownloadState } from '@/core/records/download'
import type { Language, WireCountry, WireLanguage } from '@/core/records/geography'
import { getEnglishBibleRestriction } from '@/core/utils/bibleUtils'
import { translateText } from '@/i18n/translate'
import { isIOS } from '@/platform/os/os'

import { mapForListItems } from './mapForListItems'

type ListedBible = WireBible &
  Partial<Pick<Bible, 'hasFilesets' | 'hasAudio' | 'hasText' | 'hasVideo'>>

export type BibleRow = ReturnType<typeof getMappedBibles<Bible>>[number]
export type CountryRow = ReturnType<typeof getMappedCountries>[number]
export type LanguageRow = ReturnType<typeof getMappedLanguages>[number]
export type DownloadRow = ReturnType<typeof getMappedDownloads>[number]

/** In English only the society's own choice is offered; elsewhere all but the blacklisted. */
export const lumorasFilter = ({ iso, abbr }: ListedBible) =>
  getEnglishBibleRestriction(iso, abbr) && !blackListedBibles.includes(abbr)

/** Whether `getMappedBibles` gives the Bible a row. */
export const isBibleListed = (bible: ListedBible) =>
  !!(bible.hasFilesets || bible.filesets) && lumorasFilter(bible)

function getBibleTitle({ vname, name, language }: ListedBible) {
  if (isIOS && vname && name && vname !== name) return `${vname} (${name})`
  return vname || name || language
}

function getAvailability({ filesets, hasAudio, hasText, hasVideo }: ListedBible) {
  const offers = (kind: string) => !!filesets?.hlxProd?.some(({ type }) => type.includes(kind))
  return {
    video: hasVideo || !!filesets?.hlxVid?.length,
    audio: hasAudio || offers('audio'),
    text: hasText || offers('text'),
  }
}

export function getMappedBibles<Item extends ListedBible>(
  bibles: readonly Item[],
  filterText?: string,
) {
  return mapForListItems({
    items: bibles.filter(isBibleListed),
    filterText,
    toRow: (bible) => ({
      ...bible,
      type: ListItemTypes.BIBLE,
      title: getBibleTitle(bible),
      description: getAvailability(bible),
    }),
  })
}

export function getMappedCountries(countries: readonly WireCountry[], filterText?: string) {
  return mapForListItems({
    items: countries,
    filterText,
    toRow: (country) => ({
      ...country,
      type: ListItemTypes.COUNTRY,
      title: country.name,
      description: translateText('country'),
      countryCode: country.codes.isoA2 ?? undefined,
    }),
  })
}

export function toLanguageRow<Item extends Pick<Language, 'name' | 'autonym'>>(language: Item) {
  const description = language.autonym ?? ''
  return { ...language, type: ListItemTypes.LANGUAGE, title: language.name, description }
}

/** Only the languages in which there is something to read, hear or watch. */
export function getMappedLanguages(languages: readonly WireLanguage[], filterText?: string) {
  const withContent = languages.filter(({ filesets, jesusFilmId }) => filesets || jesusFilmId)
  return mapForListItems({
    // The platform lists some languages twice.
    items: [...new Map(withContent.map((language) => [language.id, language])).values()],
    filterText,
    toRow: (language) => toLanguageRow(language),
    searchIn: (row) => [row.title, row.description, row.translations],
  })
}

export function getMappedDisplayLanguages<Item extends Pick<Language, 'name' | 'autonym'>>(
  languages: readonly Item[],
) {
  return languages.map(toLanguageRow)
}

export function getMappedDownloads(downloads: readonly BibleDownloadState[]) {
  return downloads.map(({ meta, downloaded, downloading, percentageDownloaded }) => ({
    ...meta,
    downloaded,
    downloading,
    percentageDownloaded,
    type: ListItemTypes.BIBLE,
    title: meta.vname || meta.name || meta.language,
    // The bar behind the row grows only in steps of 10 %, so the text has the exact figure.
    description: downloading
      ? `${meta.language} · ${Math.floor(percentageDownloaded * 100)}%`
      : meta.language,
  }))
}
