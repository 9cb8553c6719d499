import { unifyArray } from './unifyArray'

const notice = (copyright: string, ...ids: number[]) => ({
  copyright,
  organizations: ids.map((id) => ({ id, slug: '', logos: [], translations: [] })),
})

it.each([
  ['the medium and punctuation', notice('Text: © 2001, Sam', 1), notice('Audio: ℗ 2001 Sam.', 1)],
  ['the encoding of an accent', notice('P\u00fablico'), notice('Pu\u0301blico')],
])('keeps the first of two notices that differ only in %s', (_, first, second) => {
  expect(unifyArray([first, second])).toEqual([first])
})

it.each([
  ['a year', notice('© 2001', 1), notice('© 2002', 1)],
  ['their organisations', notice('Free', 1), notice('Free', 2)],
  ['the order of their organisations', notice('Free', 1, 2), notice('Free', 2, 1)],
  ['Arabic words', notice('ملكية عامة', 1), notice('حقوق محفوظة', 1)],
  ['a Hindi vowel', notice('दिन', 1), notice('दान', 1)],
])('keeps two notices that differ in %s', (_, first, second) => {
  expect(unifyArray([first, second])).toEqual([first, second])
})
