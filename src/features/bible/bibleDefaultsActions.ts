import { action } from '@/core/actions'
import { languageDefaultBibles } from '@/core/bibleLists'
import { navigationRef } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { createThunk } from '@/core/thunkUtils'
import { localeKeys, translationInfo } from '@/i18n/translationInfo'
import type { RootState } from '@/store/rootState'

const getLanguageKey = ({ settings }: RootState) =>
  settings.userSetLanguage ||
  (localeKeys.find((key) => translationInfo[key].iso6392T === settings.displayLanguageLocale) ??
    'en')

/** Fetches the interface language's default Bibles; with `true` the audio one becomes My Bible. */
export const setBibleDefaults = createThunk({
  async onStart(_shouldSetMyBible: boolean, { api, getState }) {
    const iso = getState().settings.displayLanguageLocale
    const iso6391 = getLanguageKey(getState())
    const response = await api.bibleDefaults(iso6391)
    if (getLanguageKey(getState()) !== iso6391) throw new Error('The language has changed')
    const defaults = response[iso6391]
    const audio = languageDefaultBibles[iso]?.[0] ?? defaults?.audio
    if (!defaults || !audio) throw new Error(`No default Bibles for ${iso6391}`)
    const isReading = navigationRef.getCurrentRoute()?.name === Routes.CHAPTER_DETAIL
    return { defaults: { ...defaults, audio }, iso6391, isReading }
  },
  actions: [
    (shouldSetMyBible) => action('BIBLE_DEFAULTS_START', { shouldSetMyBible }),
    (result) => action('BIBLE_DEFAULTS_SUCCESS', result),
    (error) => action('BIBLE_DEFAULTS_FAILED', { error }),
  ],
})
