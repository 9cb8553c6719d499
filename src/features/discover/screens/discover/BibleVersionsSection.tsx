import type { VerifiedIconPress } from '@/components/rows/VerifiedIcon'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { BibleListItem, getBibleRowHeight } from '@/features/catalogue/lists/BibleListItem'
import { type ListedBible, setMyBible } from '@/features/catalogue/setMyBible'
import { translateText } from '@/i18n/translate'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { LoadedSection } from './LoadedSection'
import { SHOWN_BIBLES, useBibleVersions } from './useBibleVersions'

interface Props {
  onViewAll: () => void
  onVerifiedIconPress: VerifiedIconPress
}

export function BibleVersionsSection({ onViewAll, onVerifiedIconPress }: Props) {
  const dispatch = useAppDispatch()
  const { bibles, ...load } = useBibleVersions()

  function openBible(bible: ListedBible) {
    dispatch(setMyBible(bible))
    openTab(Routes.TABS_BIBLE, Routes.MY_BIBLE)
  }

  return (
    <LoadedSection
      {...load}
      testID="discover-bibles"
      title={translateText('bibleVersions')}
      isEmpty={bibles.length === 0}
      onViewAll={onViewAll}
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
