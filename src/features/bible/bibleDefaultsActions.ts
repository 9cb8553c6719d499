import { action } from '@/core/actions'
import { languageDefaultBibles } from '@/core/bibleLists'
import { createThunk } from '@/core/thunkUtils'
import { localeKeys, translationInfo } from '@/i18n/translationInfo'

const findLocaleKey = (iso: string) =>
  localeKeys.find((key) => translationInfo[key].iso6392T === iso)

/** Fetches the interface language's default Bibles; with `true` the audio one becomes My Bible. */
export const setBibleDefaults = createThunk({
  async onStart(shouldSetMyBible: boolean, { api, getState }) {
    const { userSetLanguage, displayLanguageLocale: iso } = getState().settings
    const iso6391 = userSetLanguage || (findLocaleKey(iso) ?? 'en')
    // Only a language change is user-initiated; the fetch at every launch fails silently.
    const response = await api.bibleDefaults(iso6391, { suppressDialog: !shouldSetMyBible })
    const defaults = response[iso6391]
    if (!defaults) throw new Error(`No default Bibles for ${iso6391}`)
    const audio = languageDefaultBibles[iso]?.[0] ?? defaults.audio
    return { defaults: { ...defaults, audio }, iso6391 }
  },
  actions: [
    () => action('BIBLE_DEFAULTS_START'),
    (result, shouldSetMyBible) => action('BIBLE_DEFAULTS_SUCCESS', { ...result, shouldSetMyBible }),
    (error) => action('BIBLE_DEFAULTS_FAILED', { error }),
  ],
})
