/** By the three-letter code of the interface language; the first Bible is that language's default. */
export const languageDefaultBibles: Partial<Record<string, readonly string[]>> = {
  eng: ['ENGJXR', 'ENGKJV'],
  spa: ['SPAR60', 'SPABDA'],
  yue: ['YUEUNV', 'YUERUV'],
  cmn: ['CMNUN1', 'CMNRCUV'],
}

/** Never offered. */
export const blackListedBibles: readonly string[] = [
  'CMNSBV',
  'QUCBLA',
  'KBPRCV',
  'ENGNAB',
  'KEKSBG',
  'POHPOC',
  'MOSCAT',
  'MLGRCV',
  'SNECAK',
  'YUHSBV',
  'VIELHG',
  'CRONAC',
  'KORVOM',
  'KORLPV',
  'KORLPF',
  'KORSYS',
  'ENGLEF',
  'ENGLCF',
  'ENGNIV',
  'FIN38CB',
  'FINELC',
]

/**
 * The code is the part of a Bible's id after its three-letter language prefix: "KJV" in "ENGKJV",
 * "R60" in "SPAR60", "UN1" in "CMNUN1". It can be longer than three characters, as "NKJV" is.
 */
export type VerifiedBibleVersion = { name: string; code: string }

/**
 * Because an id such as "ENGNKJV" also ends in "KJV", a code has to be compared with everything
 * after the prefix and not with the end of the id. The codes are unique here, and entries are
 * sorted by name without regard to case, which puts "bibel.heuta" between "Alkitab" and "Common".
 * Not every default Bible above has an entry: "RCUV" of "CMNRCUV" is absent.
 */
export const verifiedBibleVersions: readonly VerifiedBibleVersion[] = [
  { name: '1590 Kajroli Bible', code: 'K90' },
  { name: '1876 Synodal Bible', code: 'SYN' },
  { name: '1928 Dumitru Cornilescu', code: 'C28' },
  { name: '1992 Institute Bible Translation', code: 'GNT' },
  { name: '1992, 1999 Institute for Bible Translation - Stockholm', code: 'IBT' },
  { name: '2015 Institute for Bible Translation, Moscow', code: 'DPI' },
  { name: '2016 Edition', code: 'BIV' },
  { name: 'Alkitab Versi Borneo', code: 'AVB' },
  { name: 'bibel.heuta', code: 'NEU' },
  { name: 'Common Language Version', code: 'CLV' },
  { name: 'Easy-To-Read Version', code: 'WTC' },
  { name: 'English Standard Version (Lumoras)', code: 'JXR' },
  { name: 'Herziene Statenvertaling', code: 'HSV' },
  { name: 'Hiligaynon 1983 Popular Version', code: 'HPV' },
  { name: 'Judson Bible', code: 'BJB' },
  { name: 'King James Version', code: 'KJV' },
  { name: 'Magandang Balita Biblia', code: 'PBS' },
  { name: 'New King James Version', code: 'NKJV' },
  { name: 'Old Version', code: 'KOV' },
  { name: 'Protestant Revised Bible', code: 'BBS' },
  { name: 'Reina-Valera 1960 Biblia', code: 'R60' },
  { name: 'Simplified (Union Version)', code: 'UN1' },
  { name: 'Svenska Folkbibeln 15', code: 'SFV' },
  { name: 'Traditional (Union Version)', code: 'UNV' },
  { name: 'Yeni Antlasma 1987, 1994', code: 'NVS' },
]
