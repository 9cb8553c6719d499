import { john3, openReader, verse } from './support/readerSteps'
import { makeLink } from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

for (const change of [{ bibleId: 'constructor' }, { bibleId: 'NOSUCH' }, { bookId: 'XYZ' }]) {
  test(`a link with ${JSON.stringify(change)} keeps the reading place`, async ({
    page,
    services,
    device,
  }) => {
    await openReader(page, services, john3)
    await expectSaved(device, '"bookId":"JHN","chapter":3')
    const link = await makeLink(services, 'chapter', { ...john3, chapter: 4, ...change })
    const delivered = page.waitForResponse('**/outside/links/*')
    await page.goto(link)
    await (await delivered).finished()
    await expect(verse(page, 16)).toContainText('For God so loved the world')

    await page.goto('/')
    await expect(verse(page, 16)).toContainText('For God so loved the world')
  })
}
