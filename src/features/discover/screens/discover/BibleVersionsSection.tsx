import type { VerifiedIconPress } from '@/components/rows/VerifiedIcon'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { BibleListItem, getBibleRowHeight } from '@/features/catalogue/lists/BibleListItem'
import { type ListedBible, setMyBible } from '@/features/catalogue/setMyBible'
import { translateText } from '@/i18n/translate'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { LoadedSection } from './LoadedSection'
import { SHOWN_BIBLES, type useBibleVersions } from './useBibleVersions'

interface Props extends ReturnType<typeof useBibleVersions> {
  onViewAll: () => void
  onVerifiedIconPress: VerifiedIconPress
}

export function BibleVersionsSection({ bibles, onVerifiedIconPress, ...section }: Props) {
  const dispatch = useAppDispatch()

  function openBible(bible: ListedBible) {
    dispatch(setMyBible(bible))
    openTab(Routes.TABS_BIBLE, Routes.MY_BIBLE)
  }

  return (
    <LoadedSection
      {...section}
      testID="discover-bibles"
      title={translateText('bibleVersions')}
      isEmpty={bibles.length === 0}
      height={(bibles.length || SHOWN_BIBLES) * getBibleRowHeight()}
    >
      {bibles.map((bible) => (
        <BibleListItem
          key={bible.id}
          item={bible}
          onItemPressed={openBible}
          onVerifiedIconPress={onVerifiedIconPress}
        />
      ))}
    </LoadedSection>
  )
}
