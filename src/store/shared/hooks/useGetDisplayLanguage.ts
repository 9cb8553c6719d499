import { createSelector } from '@reduxjs/toolkit'

import { uniqueBy } from '@/core/utils/uniqueBy'
import { localeKeys, translationInfo } from '@/i18n/translationInfo'

import { getLanguage } from '../selectors'
import { useAppSelector } from '../storeHooks'

const getDisplayLanguage = createSelector(getLanguage, (language) => {
  const rows = localeKeys.map((key) => ({
    ...translationInfo[key],
    iso6391: key,
    // By name, since both English keys share the one row that is listed.
    isSelected: translationInfo[key].name === translationInfo[language.locale].name,
  }))
  const languages = uniqueBy(rows, (row) => row.name).sort((a, b) => (a.name < b.name ? -1 : 1))
  return { ...language, languages }
})

/** The interface language, and the `languages` on offer in the order of their English names. */
export const useGetDisplayLanguage = () => useAppSelector(getDisplayLanguage)
