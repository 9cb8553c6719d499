import { sanitizeVerse } from './sanitizeVerse'

it.each([
  ['“for all have sinned,', 'For all have sinned.'],
  ['and fall short', 'And fall short.'],
  ['Believe the Good News.”', 'Believe the Good News.”'],
  ["As it is written: 'No, not one.'", "As it is written: 'No, not one.'"],
  ['Il est écrit : « pas même un seul. »', 'Il est écrit : « pas même un seul. »'],
  ['He died for us. ', 'He died for us.'],
  ['सब ने पाप किया है', 'सब ने पाप किया है.'],
  ['பாவஞ்செய்து', 'பாவஞ்செய்து.'],
  ['ชีวิตนิรันดร์', 'ชีวิตนิรันดร์.'],
  ['अनन्त जीवन पाए।', 'अनन्त जीवन पाए।'],
  ['反得永生。', '反得永生。'],
  ['信福音 ！', '信福音。'],
  ['زندگی پائے۔', 'زندگی پائے۔'],
  ['', ''],
])('%s → %s', (verse, sentence) => {
  expect(sanitizeVerse(verse)).toBe(sentence)
})
