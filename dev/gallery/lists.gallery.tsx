/*
 * Feeds one list with two sections that cover many row types and awkward content, such as long
 * titles, other scripts and partial downloads. The first section carries its length limit and
 * current filter as state, which the list can change through the setters; the second has a header
 * action that does nothing.
 */
import { useMemo, useState } from 'react'

import { IconButton } from '@/components/controls/IconButton'
import { List } from '@/components/list/List'
import type { ListRow } from '@/components/rows/ListRow'
import { ListSectionTypes } from '@/core/appTypes'

import still from '@/resources/images/discover_search.png'
import { Asset } from 'expo-asset'

const play = <IconButton name="play" aria-label="Play" />
/**
 * The const assertion keeps the type as the literal 'VERSE', which the spread rows need to fit
 * ListRow.
 */
const verse = { type: 'VERSE', title: 'John 3:16-18', available: true } as const

/**
 * Six rows against an initial limit of 4, so the section has more than it may show at first. ZZ
 * belongs to no country, which tests a row whose code has no match.
 */
const catalogue: ListRow[] = [
  {
    type: 'BIBLE',
    abbr: 'ENGJXR',
    title: 'English Standard Version with a name that runs over more than two lines of the row',
    description: { audio: true, text: true, video: true },
  },
  {
    type: 'BIBLE',
    abbr: 'CMNRCUV',
    title: '和合本修订版',
    description: { audio: false, text: true },
  },
  { type: 'COUNTRY', countryCode: 'BR', title: 'Brazil', description: 'Country' },
  { type: 'LANGUAGE', title: 'Arabic', description: 'العربية' },
  { type: 'COUNTRY', countryCode: 'KE', title: 'Kenya', description: 'Country' },
  { type: 'COUNTRY', countryCode: 'ZZ', title: 'Nowhere', description: 'Country' },
]

/**
 * The two progress values use different scales: 40 is a percentage, 0.67 a fraction of one.
 */
const library: ListRow[] = [
  { type: 'PLAN_IN_PROGRESS', title: 'NEW LIFE', description: '30 Days', percentageCompleted: 40 },
  {
    type: 'HIGHLIGHT',
    title: 'Psalm 23:1 • ESV',
    description: 'The Lord is my shepherd; I shall not want.',
  },
  { type: 'BOOKMARK', title: '1 John 3:16', bookNameAlt: '1 Juan', description: 'JXR' },
  { ...verse, description: 'KJV', isSelected: true, actionItem: play },
  { ...verse, description: 'WEB', isTextOnly: true, available: false },
  {
    type: 'VIDEO_THUMBNAIL',
    title: 'Mark 1:1-13',
    description: '3:05',
    thumbnail: Asset.fromModule(still).uri,
  },
  {
    type: 'BIBLE',
    abbr: 'SPAR60',
    title: 'Reina Valera',
    description: 'Spanish',
    downloading: true,
    percentageDownloaded: 0.67,
  },
]

export default function Lists() {
  const [sectionMaxLength, setSectionMaxLength] = useState(4)
  const [currentSection, setCurrentSection] = useState<string>(ListSectionTypes.ALL)
  // The setters keep their identity between renders, so the limit and the filter are the only
  // dependencies that can change.
  const data = useMemo(
    () => [
      {
        title: 'Catalogue',
        data: catalogue,
        dataLength: catalogue.length,
        ...{ sectionMaxLength, setSectionMaxLength, currentSection, setCurrentSection },
      },
      { title: 'Library', data: library, rightTitle: 'Clear', onRightTitlePress() {} },
    ],
    [sectionMaxLength, currentSection],
  )
  return <List data={data} onItemPressed={() => {}} onVerifiedIconPress={() => {}} />
}
