import type { Page } from '@playwright/test'

import { config } from '@/config'
import type { Switches } from '@dev/testing/switches'
import { john3, openReader } from './support/readerSteps'
import { expectSilence, expectSound, startListening } from './support/soundSteps'
import {
  expectScreen,
  makeLink,
  pressBrowserBack,
  sentEvents,
  tapPushedLink,
} from './support/steps'
import { expect, test } from './support/test'

test.use({ permissions: ['notifications'] })

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true })

const readFilm = (page: Page) =>
  page
    .getByTestId('video-player')
    .locator('video')
    .evaluate(({ currentSrc, currentTime, paused }: HTMLVideoElement) => ({
      source: currentSrc,
      position: currentTime,
      paused,
    }))

async function expectFilm(page: Page, source: string) {
  await expect(async () => {
    const film = await readFilm(page)
    expect(film).toMatchObject({ source: expect.stringContaining(source), paused: false })
    expect(film.position).toBeGreaterThan(0.2)
  }).toPass()
}

/** The link in the open share sheet, and the parameters that it carries. */
async function readSharedLink(page: Page, services: Switches) {
  const link = /http\S+/.exec(await page.getByTestId('share-message').innerText())?.[0] ?? ''
  const response = await fetch(link.replace(/.*\/l\//, `${services.url}/outside/links/`))
  const { params } = (await response.json()) as { params: string }
  return { link, params }
}

const PLATFORM_CLIP = new URL('/media/film/6101.mp4', config.platformUrl).href

const clipLink = (services: Switches, path = PLATFORM_CLIP) =>
  makeLink(services, 'video', { film: { path, title: 'The Beginning' } })

test('the Gospel Films play clip by clip, and a clip is shared without the key', async ({
  page,
  services,
}) => {
  await page.goto(`${services.url}/l/gospel-films`)
  await button(page, /^Mark 1:1-15/).click()
  await expectFilm(page, 'MRK-1-1-15.mp4?key=')
  await page.setViewportSize({ width: 1200, height: 700 })
  const player = page.getByTestId('video-player')
  await expect.poll(() => player.boundingBox()).toEqual({ x: 0, y: 0, width: 1200, height: 700 })
  await page.setViewportSize({ width: 390, height: 844 })
  await expect(button(page, 'Skip Previous')).toBeDisabled()

  await button(page, 'Skip Next').click()
  await expectFilm(page, 'MRK-1-16-45.m3u8?key=')
  await button(page, 'Pause').click()
  await button(page, 'Skip Next').click()
  await expect(button(page, 'Skip Next')).toBeDisabled()
  expect(await readFilm(page)).toMatchObject({ position: 0, paused: true })
  await button(page, 'Skip Previous').click()

  await button(page, 'More...').click()
  await button(page, 'Share Clip').click()
  const { link, params } = await readSharedLink(page, services)
  expect(params).not.toContain('key=')
  const clip = { type: 'GOSPEL_FILMS', bookId: 'MRK', chapter: '1', filesetId: 'ENGJXRP2DV' }
  await expect.poll(() => sentEvents(services, 'videoStart')).toMatchObject([clip])
  await expect
    .poll(() => sentEvents(services, 'videoStop'))
    .toMatchObject([{ ...clip, origin: 'Discover', playtime: expect.stringMatching(/^\d+$/) }])

  await page.goto(link)
  await expectScreen(page, 'Mark 1:16-45')
  await expectFilm(page, 'MRK-1-16-45.m3u8')
  await expect(button(page, 'Skip Next')).toBeHidden()
})

test('the Gospel Films change their book and their Bible', async ({ page, services }) => {
  await page.goto(`${services.url}/l/gospel-films`)
  await button(page, 'Mark').click()
  await button(page, 'Luke').click()
  await expect(button(page, /^Luke \d/)).toHaveCount(2)

  await button(page, 'Change Bible or Language').click()
  await button(page, /^Spanish/).click()
  await expect(button(page, /Reina-Valera/)).toHaveCount(2)
  await expect(button(page, 'Share')).toHaveCount(0)
  await button(page, 'Back').click()

  await button(page, /^Portuguese/).click()
  await expect(button(page, /^João \d/)).toHaveCount(2)

  await button(page, 'Read More').click()
  await expect(page.getByText('Video: courtesy of LUMO Project Films')).toBeVisible()
})

test("the viewer's language for the JESUS film wins over the link's", async ({
  page,
  services,
}) => {
  await page.goto(await makeLink(services, 'video_detail', { filmType: 'JESUS_FILM', iso: 'eng' }))
  await expect(page.getByText('Film Clips (3)')).toBeVisible()
  await button(page, 'Change Language').click()
  await button(page, /^Spanish/).click()
  await expect(page.getByText('Film Clips (2)')).toBeVisible()

  await button(page, 'Play').click()
  await expectFilm(page, 'full.mp4?chapter_id=6100&lang=spa&key=')
  await button(page, 'Skip Next').click()
  await expectFilm(page, '6101.mp4')
  await button(page, 'Close').click()
  await expect(page.locator('video')).toHaveCount(0)
  await expect
    .poll(() => sentEvents(services, 'videoStop'))
    .toMatchObject([{ type: 'JESUS_FILM', jesusFilmId: '21046' }])

  await button(page, 'Share').click()
  const { params } = await readSharedLink(page, services)
  expect(JSON.parse(params)).toEqual({ filmType: 'JESUS_FILM', iso: 'spa' })
})

for (const [film, path, row] of [
  ['gospel-films', '/society/api/bibles/defaults/types', /^Mark 1:1-15/],
  ['gospel-films', '/hlx/api/bibles/filesets/ENGJXRP2DV', /^Mark 1:1-15/],
  ['jesus-film', '/hlx/api/arclight/jesus-film/languages', /^The Beginning/],
  ['jesus-film', '/hlx/api/arclight/jesus-film/chapters', /^The Beginning/],
] as const) {
  test(`${film} can be tried again after ${path} failed`, async ({ page, services }) => {
    await services.addRule({ path, drop: true, times: 0 })
    await page.goto(`${services.url}/l/${film}`)
    await expect(button(page, 'Try again')).toBeVisible()
    await expect(button(page, /^Change/)).toBeVisible()

    await services.clearRules()
    const clip = button(page, row)
    await expect(async () => {
      // The app repeats the request for the default Bibles by itself, perhaps just before this press.
      if (!(await clip.isVisible())) await button(page, 'Try again').click({ timeout: 5000 })
      await expect(clip).toBeVisible()
    }).toPass()
  })
}

test('the Gospel Films show although the request for their Bible failed', async ({
  page,
  services,
}) => {
  await services.addRule({ path: '/hlx/api/bibles/ENGJXR', drop: true, times: 0 })
  await page.goto(`${services.url}/l/gospel-films`)
  await expect(button(page, /^Mark 1:1-15/)).toBeVisible()
})

for (const params of [
  { filmType: 'GOSPEL_FILMS', bibleId: 'ENGKJV' },
  { filmType: 'JESUS_FILM', iso: 'xyz' },
]) {
  test(`${params.filmType} says when there is nothing to show`, async ({ page, services }) => {
    await page.goto(await makeLink(services, 'video_detail', params))
    await expect(page.getByText('No content available.')).toBeVisible()
    await expect(button(page, /^Change/)).toBeVisible()
  })
}

test('a film on a foreign host gets no key, and says that it failed', async ({
  page,
  services,
}) => {
  const url = 'https://films.example.org/clip.mp4?lang=eng'
  const requested = new Set<string>()
  await page.route('https://films.example.org/**', (route) => {
    requested.add(route.request().url())
    return route.abort()
  })
  await page.goto(await clipLink(services, url))
  await expect(page.getByRole('alert')).toHaveText('Something Went Wrong')
  expect([...requested]).toEqual([url])

  await button(page, 'Close').click()
  await expectScreen(page, 'Discover')
})

/** On a busy machine the controls may have hidden before the press. */
const skipForward = (page: Page) =>
  expect(async () => {
    const forward = button(page, 'Forward 10 seconds')
    if (!(await forward.isVisible())) await page.getByTestId('video-player-surface').click()
    await forward.click({ timeout: 1000 })
  }).toPass()

test('a failed film is tried again, and replays after its end', async ({ page, services }) => {
  await services.addRule({ path: '/media/film/*', status: 404, times: 0 })
  await page.goto(await clipLink(services))
  await expect(button(page, 'Try again')).toBeVisible()
  await services.clearRules()
  await button(page, 'Try again').click()
  await expectFilm(page, '6101.mp4')

  await skipForward(page)
  await skipForward(page)
  await button(page, 'Play').click()
  await expectFilm(page, '6101.mp4')
  expect((await readFilm(page)).position).toBeLessThan(15)
})

test('a film that lost the connection goes on where it was', async ({ page, device, services }) => {
  // On a busy machine the short clip would end before the journey does.
  await page.addInitScript(() => {
    const slowDown = ({ target }: Event) => ((target as HTMLVideoElement).playbackRate = 0.2)
    document.addEventListener('playing', slowDown, true)
  })
  await page.goto(await clipLink(services))
  await expectFilm(page, '6101.mp4')
  await skipForward(page)
  await device.goOffline()
  // The short clip is buffered whole, and would not fail by itself. After an error the browser also
  // pauses the film.
  await page
    .getByTestId('video-player')
    .locator('video')
    .evaluate((video: HTMLVideoElement) => {
      Object.defineProperty(video, 'error', { value: { code: MediaError.MEDIA_ERR_NETWORK } })
      video.pause()
      for (const event of ['error', 'pause']) video.dispatchEvent(new Event(event))
    })
  await expect(page.getByRole('alert')).toHaveText('No Network Connection')

  await device.goOnline()
  await expectFilm(page, '6101.mp4')
  expect((await readFilm(page)).position).toBeGreaterThan(10)
})

test('a film opened by a link pauses the Bible audio', async ({ page, services }) => {
  await startListening(page)
  await openReader(page, services, john3)
  await button(page, 'Play').click()
  await expectSound(page, 'JHN/3')

  await tapPushedLink(page, services, await clipLink(services))
  await expectFilm(page, '6101.mp4')
  await expectSilence(page)
  await pressBrowserBack(page)
  await expect(page.locator('video')).toHaveCount(0)
})
