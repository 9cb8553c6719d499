/*
 * Gives one user a very full account and then brings it onto a device. `fillAccount` works through
 * the services alone and needs no page. The other two steer the app: `signInAndChooseBible` comes
 * first, and `fillDevice` relies on the Bible chosen there and on an account that is already
 * filled. It returns once the app's stored state shows the playlists and the last day of the plan,
 * so that later steps can count on a device that holds them.
 */
import { expect, type Page } from '@playwright/test'

import { chooseBible } from '@dev/journeys/support/bibleSteps'
import { askService, openPlan } from '@dev/journeys/support/planSteps'
import { openPlaylists } from '@dev/journeys/support/playlistSteps'
import { pressBrowserBack, signIn } from '@dev/journeys/support/steps'
import { expectSaved, readTrees } from '@dev/journeys/support/storedState'
import type { Device } from '@dev/journeys/support/device'
import { getBible } from '@dev/services/catalogue/bibles'
import { range } from '@dev/services/values'
import type { Switches } from '@dev/testing/switches'

const ANNOTATIONS = 2000
const PLAYLISTS = 50
const PASSAGES_IN_PLAYLIST = 10
const DAYS = 365

export const PLAN_NAME = 'The Bible in a year'
/** The chapter that Cleo is reading. */
export const PLACE = { bibleId: 'SPAR60', bookId: 'JHN', chapter: 3 }

/**
 * Lists the chapters in the order of the books, leaving out those of the testament `AP`. Indexes
 * count from 0 and chapters from 1, hence `n + 1`.
 */
const chaptersOf = (bibleId: string) =>
  getBible(bibleId)
    .books()
    .filter(({ testament }) => testament !== 'AP')
    .flatMap((book) => book.chapters.map((verses, n) => ({ book, chapter: n + 1, verses })))

type Chapter = ReturnType<typeof chaptersOf>[number]

/**
 * Without a verse, the passage stands for the whole chapter. The recordings of the two testaments
 * are separate filesets, so the book decides which one is named.
 */
const passage = ({ book, chapter }: Chapter, verse?: number) => ({
  fileset_id: book.testament === 'NT' ? 'ENGJXRN2SA' : 'ENGJXRO2SA',
  book_id: book.id,
  chapter_start: chapter,
  verse_start: verse,
})

/** Cleo's account starts without any annotation, playlist or plan. */
const post = (services: Switches, path: string, body: object) =>
  askService(services, `POST ${path}`, body, 'cleo')

/** Spread over the whole Bible, with twenty in the chapter that she is reading. */
async function addAnnotations(services: Switches) {
  const chapters = chaptersOf(PLACE.bibleId)
  const everyVerse = chapters.flatMap((of) => of.verses.map((_, n) => ({ ...of, verse: n + 1 })))
  const isRead = ({ book, chapter }: Chapter) =>
    book.id === PLACE.bookId && chapter === PLACE.chapter
  // The chapter being read comes first, so that the final cut can't take its twenty away.
  // Elsewhere every 15th verse is chosen, and leaving out the chapter being read there keeps a
  // verse from being chosen twice.
  const chosen = [
    ...everyVerse.filter(isRead).slice(0, 20),
    ...everyVerse.filter((verse, n) => n % 15 === 0 && !isRead(verse)),
  ].slice(0, ANNOTATIONS)

  for (const [n, { book, chapter, verses, verse }] of chosen.entries()) {
    // The three kinds take turns. The twenty in the chapter being read thus become 7 highlights, 7
    // bookmarks and 6 notes.
    await post(services, `users/1003/${['highlights', 'bookmarks', 'notes'][n % 3]}`, {
      bible_id: PLACE.bibleId,
      book_id: book.id,
      chapter,
      verse_start: verse,
      verse_text: verses[verse - 1],
      highlighted_color: '#FFC445',
      notes: `Note ${n}, of a sentence or two: what struck me here, and what to read along with it.`,
    })
  }
}

async function addPlaylists(services: Switches) {
  const chapters = chaptersOf('ENGJXR')
  for (const n of range(1, PLAYLISTS)) {
    // `splice` removes what it returns, so each playlist goes on where the one before ended: the
    // first gets chapters 1 to 10 of the list, the second 11 to 20.
    const items = chapters.splice(0, PASSAGES_IN_PLAYLIST).map((chapter) => passage(chapter))
    await post(services, 'playlists', { name: `Playlist ${String(n).padStart(2, '0')}`, items })
  }
}

/** Every chapter once. The first day is single verses, so that a listener ends one every 3 seconds. */
async function addPlan(services: Switches) {
  const chapters = chaptersOf('ENGJXR')
  const plan = await post(services, 'plans', { name: PLAN_NAME, days: DAYS })
  for (const [n, { playlist }] of plan.days.entries()) {
    // Dividing what is left by the days that are left uses up the chapters exactly on the last
    // day. With 1,189 chapters, 94 days get four and the other 271 get three.
    const ofDay = chapters.splice(0, Math.ceil(chapters.length / (DAYS - n)))
    const items = ofDay.flatMap((chapter) =>
      n === 0 ? range(1, 5).map((verse) => passage(chapter, verse)) : passage(chapter),
    )
    await post(services, `playlists/${playlist.id}/item`, items)
  }
  // The first ten characters of the JSON form are the date, in UTC.
  await post(services, `plans/${plan.id}/start`, { start_date: new Date().toJSON().slice(0, 10) })
  // The items were added after `plan` had been returned, so the plan is read again to learn the id
  // of its first item. Completing that one leaves the plan begun but the first day unfinished.
  const started = await askService(services, `GET plans/${plan.id}`, undefined, 'cleo')
  await post(services, `playlists/item/${started.days[0]?.playlist.items[0]?.id}/complete`, {})
}

export async function fillAccount(services: Switches) {
  await addAnnotations(services)
  await addPlaylists(services)
  await addPlan(services)
}

/** All that the user with nothing stored has done. */
export async function signInAndChooseBible(page: Page, device: Device) {
  await signIn(page, 'cleo')
  await chooseBible(page, 'Reina')
  // `PLACE` and the Bible found by "Reina" must stay the same one, or this check fails.
  await expectSaved(device, `"bibleId":"${PLACE.bibleId}"`)
}

/** Has the app download her Bible and load all that her account holds. */
export async function fillDevice(page: Page, device: Device) {
  await page.getByTestId('download-bible-download-all').click()
  await page.getByTestId('dialog-confirm').click()
  // The text and the audio finish separately, so both signs are awaited, each for up to two
  // minutes.
  await expect(page.getByTestId('delete-all-bible')).toBeVisible({ timeout: 120_000 })
  await expect(page.getByTestId('sync-audio-play-pause')).toHaveCount(0, { timeout: 120_000 })

  await openPlaylists(page)
  // A search loads every page.
  await page.getByRole('textbox').fill('Playlist')
  await expect(async () => {
    // Storage is read again at each attempt, as the app saves while it loads. The set counts a
    // name once however often it is stored, and no match at all gives 0, which leads to another
    // attempt.
    const stored = await readTrees(device)
    expect(new Set(stored.match(/Playlist \d+/g)).size).toBe(PLAYLISTS)
  }).toPass()
  await pressBrowserBack(page)

  await openPlan(page, PLAN_NAME)
  // The name of the last day shows that the plan has been stored to its end.
  await expectSaved(device, `Day ${DAYS}`)
}
