import type { Bible } from '../catalogue/bibles'
import { makeFilesets, type Ending, type FilesetPlan } from '../catalogue/filesets'
import {
  sampleChapters,
  sampleJohn,
  storedBooks,
  type Book,
  type SampleLine,
} from '../catalogue/scripture'
import { lazy } from '../lazy'
import { range } from '../values'

const AUDIO: Ending[] = ['1DA', '2DA', '1SA', '2SA']
const NT_TEXT: FilesetPlan = [['N', ['_ET']]]
const WHOLE_TEXT: FilesetPlan = [['O', ['_ET']], ...NT_TEXT]
const VIDEO: FilesetPlan = [['P', ['2DV']]]
const HAN = { name: 'Han', direction: 'ltr', script: 'Hani' } as const

const bible = (
  id: string,
  name: string,
  iso: string,
  books: Bible['books'],
  filesets: FilesetPlan,
  traits: Partial<Bible> = {},
): Bible => ({ id, name, iso, books, filesets: makeFilesets(id, filesets), ...traits })

const john = (name: string, line: SampleLine, chapters?: number) =>
  lazy(() => [sampleJohn(name, line, chapters)])

const reinaValera = storedBooks('rv1909.json.gz')
const withoutJohn4 = lazy(() =>
  reinaValera().map((book) =>
    book.id === 'JHN'
      ? { ...book, chapters: book.chapters.map((verses, n) => (n === 3 ? [] : verses)) }
      : book,
  ),
)

const english = john('John', (v, c) => `Sample line ${v} of John ${c}.`)
const finnish = john('Johannes', (v, c) => `Johanneksen luvun ${c} esimerkkirivi ${v}.`)
const cantonese = john('約翰福音', (v, c) => `約翰福音第${c}章的示例第${v}行。`, 4)
const mandarin = john('约翰福音', (v, c) => `约翰福音第${c}章的示例第${v}行。`, 4)
const arabic = john('يوحنا', (v, c) => `السطر النموذجي ${v} من يوحنا ${c}.`)
const french = john('Jean', (v, c) => `Ligne d’exemple ${v} de Jean ${c}.`)
const german = john('Johannes', (v, c) => `Beispielzeile ${v} aus Johannes ${c}.`)
const portuguese = john('João', (v, c) => `Linha de exemplo ${v} de João ${c}.`)
const italian = john('Giovanni', (v, c) => `Riga di esempio ${v} di Giovanni ${c}.`)
const germanWithTobit = lazy((): Book[] => [
  {
    id: 'TOB',
    name: 'Tobit',
    testament: 'AP',
    chapters: sampleChapters([22, 14], (v, c) => `Beispielzeile ${v} aus Tobit ${c}.`),
  },
  ...german(),
])

const downloadable = true

export const sampleBibles: readonly Bible[] = [
  bible(
    'ENGJXR',
    'English Sample Version',
    'eng',
    storedBooks('web.json.gz'),
    [
      ['O', ['_ET', '_TF', ...AUDIO]],
      // Two filesets that the app must skip come before the ones it should play.
      ['N', ['_ET', '_TF', '1DAO', '2DA16', ...AUDIO]],
      ...VIDEO,
    ],
    { downloadable },
  ),
  bible(
    'ENGKJV',
    'King James Version',
    'eng',
    storedBooks('kjv.json.gz'),
    [...WHOLE_TEXT, ['O', ['1DA']], ['N', ['1DA']]],
    { downloadable },
  ),
  bible('ENGASV', 'English sample', 'eng', english, NT_TEXT),
  bible('ENGNIV', 'English blacklisted sample', 'eng', english, NT_TEXT),
  bible('FINELC', 'Finnish blacklisted sample', 'fin', finnish, NT_TEXT),
  bible('FINSMP', 'Finnish sample', 'fin', finnish, NT_TEXT),
  bible(
    'SPAR60',
    'Reina-Valera 1909',
    'spa',
    reinaValera,
    [...WHOLE_TEXT, ['N', AUDIO], ...VIDEO],
    {
      downloadable,
    },
  ),
  bible('SPABDA', 'Reina-Valera 1909 (sample B)', 'spa', withoutJohn4, [...WHOLE_TEXT, ...VIDEO], {
    bracketedNames: true,
  }),
  ...range(1, 58)
    .map((n) => String(n).padStart(2, '0'))
    .map((n) =>
      bible(`SPAT${n}`, `Reina-Valera 1909 (sample ${n})`, 'spa', reinaValera, WHOLE_TEXT),
    ),
  bible('YUEUNV', 'Cantonese sample', 'yue', cantonese, [['N', ['_ET', '1DA', '1SA']]], {
    alphabet: HAN,
    downloadable,
  }),
  bible('CMNUN1', 'Mandarin sample', 'cmn', mandarin, [['N', ['_ET', '1DA', '1SA']]], {
    alphabet: HAN,
    downloadable,
  }),
  bible('ARBVDV', 'Arabic sample', 'arb', arabic, NT_TEXT, {
    alphabet: { name: 'Arabic', direction: 'rtl', script: 'Arab' },
    downloadable,
  }),
  bible('FRNTST', 'French formatted sample', 'fra', french, [['N', ['_TF']]], { downloadable }),
  bible('DEUAUD', 'German audio sample', 'deu', german, [['N', ['1DA']]], {
    untimed: true,
    downloadable,
  }),
  bible('DEUAPO', 'German sample with apocrypha', 'deu', germanWithTobit, [['C', ['_ET']]], {
    downloadable,
  }),
  bible('PORVID', 'Portuguese video sample', 'por', portuguese, VIDEO),
  bible('PORSMP', 'Portuguese sample', 'por', portuguese, NT_TEXT),
  bible('ITANOF', 'Italian sample without filesets', 'ita', italian, []),
]

const ENGLISH_BY_DEFAULT =
  'az bn da de el fa fi fr fr-CA ha he hi id ig it ja jv ko ku la lt ml ms nl pl pt pt-BR ro ru sv te th tr uk ur vi yo'

/** The app has an audio Bible of its own for English, Spanish and Chinese. */
const withoutAudio = (text: string, video = 'ENGJXR') => ({ text, video })
const withAudio = (id: string) => ({ audio: id, ...withoutAudio(id) })

/** By the key of the interface language. */
export const defaultBibles = new Map([
  ...ENGLISH_BY_DEFAULT.split(' ').map((key) => [key, withAudio('ENGJXR')] as const),
  ['ar', withAudio('ARBVDV')],
  ['en', withoutAudio('ENGJXR')],
  ['en-US', withoutAudio('ENGJXR')],
  ['es', withoutAudio('SPAR60', 'SPAR60')],
  ['es-MX', withoutAudio('SPAR60', 'SPAR60')],
  ['zh', withoutAudio('CMNUN1')],
  ['zh_TW', withoutAudio('YUEUNV')],
])
