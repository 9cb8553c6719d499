import { getExcerpt } from './getExcerpt'

const FOX = 'The quick brown fox jumps over the lazy dog, and then it runs away from the farmer, '
const LAND = '起初神创造天地'

it.each([
  ['fox', `${FOX}who sleeps.`, `${FOX}who sleeps.`],
  ['John 3:16', `${FOX}who sleeps.`, `${FOX}who sleeps.`],
  ['SLEEPS', `${FOX}who sleeps.`, '…then it runs away from the farmer, who sleeps.'],
  ['corazon', `${FOX}con tu Corazón.`, '…it runs away from the farmer, con tu Corazón.'],
  ['corazón', `${FOX}con tu CORAZON.`, '…it runs away from the farmer, con tu CORAZON.'],
  ['fox who sleeps', `${FOX}then sleeps`, '…it runs away from the farmer, then sleeps'],
  ['בראשית', `${'תהו ובהו '.repeat(12)}בְּרֵאשִׁית`, `…${'תהו ובהו '.repeat(4)}בְּרֵאשִׁית`],
  ['الحياة', `${'بل تكون له '.repeat(12)}ٱلْحَيَاةُ`, `…له ${'بل تكون له '.repeat(3)}ٱلْحَيَاةُ`],
  ['羊', `${LAND.repeat(7)}羊`, `…${LAND.slice(1)}${LAND.repeat(2)}羊`],
])('a search for "%s" shows its words', (query, verse, shown) => {
  expect(getExcerpt(verse, query)).toBe(shown.normalize())
})
