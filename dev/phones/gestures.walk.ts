import { askService } from '@dev/journeys/support/planSteps'
import { enterAsGuest, openFirstChapter, openTab, signIn } from './support/steps'
import { expect, test } from './support/test'

/** A view may lag behind its finger: a drag counts from where it is recognised, and springs stop early. */
const TOLERANCE = 20

test('each drag in an editor takes its row along, and is saved as dropped', async ({
  phone,
  services,
}) => {
  const verses = [1, 2, 3].map((verse) => ({
    fileset_id: 'ENGJXRN2SA',
    book_id: 'JHN',
    chapter_start: 3,
    verse_start: verse,
    verse_end: verse,
  }))
  const { id } = await askService(services, 'POST playlists', { name: 'Three', items: verses })
  const savedOrder = async () => {
    const saved = await askService<{ items: { verse_start: number }[] }>(
      services,
      `GET playlists/${id}`,
    )
    return saved.items.map((item) => Number(item.verse_start)).join()
  }
  await signIn(phone)
  await openTab(phone, 'library')
  await phone.press('library-playlists')
  await phone.press({ text: 'Three' })
  await phone.press('playlist-menu')
  await phone.press({ text: 'Edit' })

  for (const [name, rows, order] of [
    [/^John 3:1\b/, 2, '2,3,1'],
    [/^John 3:3\b/, -1, '3,2,1'],
  ] as const) {
    const row = { label: name, within: 'reorderable' }
    const { height } = phone.frameOf(await phone.find(row))
    await phone.waitFor('the list', () => {
      const [list] = phone.views('reorderable')
      return !(list?.props.accessibilityState as { busy?: boolean } | undefined)?.busy
    })
    const finger = await phone.hold(row)
    const top = phone.frameOf(await phone.find('lifted-row')).pageY
    await finger.moveTo({ y: rows * height })
    const travel = phone.frameOf(await phone.find('lifted-row')).pageY - top
    expect(Math.abs(travel - rows * height)).toBeLessThan(TOLERANCE)
    await finger.lift()
    await phone.waitFor(`the order ${order}`, async () => (await savedOrder()) === order)
  }
})

test("a row's buttons follow the finger, and stay only if it was let go", async ({ phone }) => {
  await signIn(phone)
  await openTab(phone, 'library')
  await phone.press('library-playlists')
  const row = { label: /^Chapters/ }
  const swipe = async () => {
    const finger = await phone.hold(row)
    await finger.moveTo({ x: -80 })
    return finger
  }
  const cancelled = await swipe()
  const button = phone.frameOf(await phone.find('swipe-action-delete'))
  const list = phone.frameOf(await phone.find('playlists-list'))
  expect(Math.abs(list.width - button.pageX - 80)).toBeLessThan(TOLERANCE)
  await cancelled.cancel()
  await phone.expectGone('swipe-action-delete')

  await (await swipe()).lift()
  await phone.press('swipe-action-delete')
  await phone.expectGone(row)
})

test('a swipe turns the page, unless the system cancels it', async ({ phone }) => {
  await signIn(phone)
  await openFirstChapter(phone)
  const swipe = async () => {
    const finger = await phone.hold({ id: 'verse', index: 3 })
    await finger.moveTo({ x: -250 })
    return finger
  }
  const left = async () => phone.frameOf(await phone.find('verse')).pageX
  const resting = await left()
  const cancelled = await swipe()
  expect(Math.abs((await left()) - resting + 250)).toBeLessThan(2 * TOLERANCE)
  await cancelled.cancel()
  await phone.waitFor('the page to slide back', async () => (await left()) === resting)

  await (await swipe()).lift()
  await phone.expectText('Matthew 2')
  await phone.waitFor('the next page', async () => (await left()) === resting)
})

test('a sheet follows the finger down, and closes', async ({ phone }) => {
  await signIn(phone)
  await openFirstChapter(phone)
  await phone.press({ label: 'More...' })
  await phone.press({ label: 'Add to Playlist or Plan' })
  const finger = await phone.hold('add-to-playlist')
  const top = async () => phone.frameOf(await phone.find('add-to-menu')).pageY
  const resting = await top()
  await finger.moveTo({ y: 50 })
  expect(Math.abs((await top()) - resting - 50)).toBeLessThan(TOLERANCE)
  await finger.moveTo({ y: 100 })
  await finger.lift()
  await phone.expectGone('add-to-menu')
})

test("the film page's header gets its colour as the page scrolls", async ({ phone }) => {
  await enterAsGuest(phone)
  phone.openUrl('https://links.example.org/l/gospel-films')
  const page = await phone.find('film-detail')
  const opacity = async () =>
    Number((await phone.find('screen-header')).props.backgroundColor) >>> 24
  expect(await opacity()).toBe(0)
  // The event that a longer page would send.
  await phone.send(page, 'topScroll', { contentOffset: { x: 0, y: 400 } })
  await phone.waitFor('an opaque header', async () => (await opacity()) === 255)
})
