import { useNavigation } from '@react-navigation/native'
import { useEffect, useState } from 'react'

import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { show } from '@/core/dialog'
import { toFailure } from '@/core/failure'
import { resetFeaturedCollections } from '@/features/discover/collections/collectionsSlice'
import { resetFeaturedPlans } from '@/features/plans/plansSlice'
import { resetFeaturedPlaylists } from '@/features/playlists/playlistsSlice'
import { setLanguage } from '@/features/session/languageActions'
import { areTextsMissing } from '@/i18n/i18nConfig'
import { translateText } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { network } from '@/platform/network/network'
import { restartApp } from '@/platform/restart/restart'
import { useGetDisplayLanguage } from '@/store/shared/hooks/useGetDisplayLanguage'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

const RESTART_DELAY = 700

type Language = ReturnType<typeof useGetDisplayLanguage>['languages'][number]

export function useDisplayLanguage() {
  const dispatch = useAppDispatch()
  const navigation = useNavigation()
  const { languages } = useGetDisplayLanguage()
  const [isLoading, setIsLoading] = useState(false)
  const [needsRestart, setNeedsRestart] = useState(false)

  useEffect(() => {
    if (!needsRestart) return
    const timer = setTimeout(() => void restartApp(), RESTART_DELAY)
    return () => clearTimeout(timer)
  }, [needsRestart])

  async function switchTo(language: Language) {
    // The layout's own direction: after a cancelled restart it is not that of the current language.
    const changesDirection = Boolean(language.isRTL) !== isRTL()
    if (!(await network.fetch()).isConnected) return showNoConnectionDialog()

    setIsLoading(true)
    try {
      await dispatch(setLanguage(language.iso6391, true))
    } catch (error) {
      return showUnreportedFailure(toFailure(error))
    } finally {
      setIsLoading(false)
    }
    dispatch(resetFeaturedPlans())
    dispatch(resetFeaturedPlaylists())
    dispatch(resetFeaturedCollections())

    if (changesDirection) setNeedsRestart(true)
    else if (navigation.isFocused()) navigation.goBack()
  }

  function onSelectLanguagePress(language: Language) {
    if (language.isSelected && !areTextsMissing()) return
    show({
      title: translateText('updateAllAppTextTo', { language: language.name }),
      confirmText: translateText('update'),
      cancelText: translateText('cancel'),
      onConfirm: () => switchTo(language),
    })
  }

  return { languages, onSelectLanguagePress, needsRestart, isLoading }
}
