import { action } from '@/core/actions'
import { SearchTypes } from '@/core/appTypes'
import { navigate, replace, type Destination } from '@/core/navigationRef'
import type { WireBible } from '@/core/records/bible'
import { Routes } from '@/core/routes'
import { translateText } from '@/i18n/translate'
import { useUnregisteredUserCallback } from '@/store/shared/hooks/useUnregisteredUserCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

/**
 * Returns the handler of "Change Bible or Language". The route from `getCopyRoute` replaces the
 * screens on which the Bible was chosen, so "back" skips them. On the screen of a copy, pass
 * `isCopy`: the list of languages then replaces that screen.
 */
export function useChooseTranslation(
  getCopyRoute: (bible: WireBible) => Destination,
  isCopy = false,
) {
  const dispatch = useAppDispatch()
  const onBibleSelectedToTranslate = (bible: WireBible) => replace(...getCopyRoute(bible))

  function chooseByLanguage() {
    replace(Routes.TRANSLATE, {
      screen: Routes.TRANSLATE_LANGUAGE_INDEX,
      params: {
        title: translateText('selectLanguage'),
        onSelectLanguage: (language) =>
          navigate(Routes.TRANSLATE_LANGUAGE_DETAIL, { language, onBibleSelectedToTranslate }),
      },
    })
  }

  function chooseBySearch() {
    dispatch(action('SEARCH_SAVE_LAST', { searchText: '', currentFilter: SearchTypes.BIBLES }))
    navigate(Routes.TRANSLATE, {
      screen: Routes.DISCOVER_SEARCH,
      params: { onBibleSelectedToTranslate },
    })
  }

  return useUnregisteredUserCallback(isCopy ? chooseByLanguage : chooseBySearch)
}
