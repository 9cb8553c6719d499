import type { ListRow } from '../rows/ListRow'
import { getListEntries, getRowText, type ListItemRecord } from './listEntries'

const rows = (count: number) =>
  Array.from({ length: count }, (): ListRow => ({ id: 1, type: 'PLAN', title: 'Hope' }))

const outline = (...sections: ListItemRecord[]) =>
  getListEntries(sections, true)
    .map((entry) => (entry.kind === 'footer' ? `+${entry.hiddenRows}` : entry.kind[0]))
    .join('')

it('leaves out an empty section, but not one that is only a header', () => {
  expect(outline({ data: [] }, {}, { data: rows(2) })).toBe('hhrr')
})

it.each([
  [{ currentSection: 'all', sectionMaxLength: 2 }, 'hrr+3'],
  [{ currentSection: 'Plans', sectionMaxLength: 5 }, 'hrrrrr'],
  [{ currentSection: 'Bibles', sectionMaxLength: 3, defaultSectionLength: 3 }, 'hrrr+2'],
  [{ currentSection: 'Bibles', sectionMaxLength: 3 }, 'hrrr'],
])('shortens a section with %j to %s', (state, expected) => {
  expect(outline({ title: 'Plans', data: rows(5), dataLength: 5, ...state })).toBe(expected)
})

it('keeps keys apart where ids repeat', () => {
  const entries = getListEntries([{ data: rows(2) }, { data: rows(2) }], true)
  expect(new Set(entries.map(({ key }) => key)).size).toBe(entries.length)
})

it.each<[ListRow, string]>([
  [{ type: 'VERSE', title: 'PSALM 23:1' }, 'Psalm 23:1'],
  [{ type: 'VERSE', title: '1 John 3:16', bookNameAlt: '1 Juan' }, '1 Juan 3:16'],
  [{ type: 'BOOK', title: 'John', bookNameAlt: 'Juan' }, 'John'],
  [{ type: 'VERSE', title: 'Offenbarung des Johannes 3:20' }, 'Offenbarung des Johannes 3:20'],
  [{ type: 'PLAYLIST', title: 'NT für unterwegs' }, 'NT für unterwegs'],
  [{ type: 'NOTE', title: 'John 3:16 • ESV', bookNameAlt: 'Juan' }, 'Juan 3:16 • ESV'],
])('titles %j as %s', (row, text) => {
  expect(getRowText(row)).toBe(text)
})
