import type { Plan } from '../society/records'
import { createdAt, range } from '../values'
import { NT, OT, samplePlaylist, type Reading } from './playlists'
import { ANN, BEN, SAMPLE_TIME, SOCIETY } from './users'

interface Outline extends Partial<Omit<Plan, 'days'>> {
  id: number
  name: string
  ownerId: number
  /** The playlist of the first day; those of the other days count on from it. */
  playlistId: number
  days: Reading[][]
  bonus?: string
}

// Ann's plans keep clear of the spoken chapters, so that their passages always last seconds.
const outlines: Outline[] = [
  {
    id: 57,
    name: 'One day',
    ownerId: ANN,
    playlistId: 900,
    days: [[[NT, 'JHN', 1, 12]]],
    bonus: 'https://example.org/bonus',
  },
  {
    id: 58,
    name: 'Love in two days',
    ownerId: ANN,
    playlistId: 901,
    days: [
      [[NT, '1JN', 4, 7, 8]],
      [
        [NT, 'JHN', 13, 34],
        [NT, 'JHN', 15, 12, 13],
      ],
    ],
  },
  {
    id: 59,
    name: 'Four days',
    ownerId: ANN,
    playlistId: 904,
    days: [[[NT, 'MAT', 6, 33, 34]], [[OT, 'PSA', 1, 1, 2]], [], [[NT, 'ROM', 8, 38, 39]]],
  },
  {
    id: 99,
    name: 'Done',
    ownerId: ANN,
    playlistId: 908,
    days: [[[NT, 'PHP', 1, 6]], [[NT, '2TI', 4, 7]]],
  },
  { id: 100, name: 'Next', ownerId: ANN, playlistId: 910, days: [[[NT, 'PHP', 3, 13, 14]]] },
  {
    id: 70,
    name: 'Easter week',
    ownerId: SOCIETY,
    featuredIn: 'eng',
    picture: 'crosses.jpg',
    playlistId: 911,
    days: [
      [[NT, 'JHN', 12, 12, 13]],
      [[NT, 'MRK', 11, 15, 17]],
      [[NT, 'MRK', 12, 29, 31]],
      [[NT, 'MRK', 14, 3, 6]],
      [[NT, 'LUK', 22, 19, 20]],
      [[NT, 'JHN', 19, 28, 30]],
      [[NT, 'LUK', 24, 1, 6]],
    ],
  },
  {
    id: 71,
    name: "Ben's plan",
    ownerId: BEN,
    playlistId: 918,
    days: [[[NT, 'JAS', 1, 5]], [[NT, 'JAS', 1, 19, 20]]],
  },
  // Two pages of plans.
  ...range(1, 23).map((verse): Outline => ({
    id: 200 + verse,
    name: `Reading ${verse}`,
    ownerId: BEN,
    playlistId: 930 + verse,
    days: [[[NT, 'LUK', 1, verse]]],
  })),
]

export const samplePlans = (): Plan[] =>
  outlines.map(({ playlistId, days, bonus = null, ...plan }) => ({
    ...plan,
    draft: false,
    suggestedStartDate: '2024-03-24',
    ...createdAt(SAMPLE_TIME),
    days: days.map((readings, n) => ({
      id: plan.id * 10 + n + 1,
      playlist: samplePlaylist(playlistId + n, `Day ${n + 1}`, plan.ownerId, readings, {
        externalContent: bonus,
      }),
    })),
  }))
