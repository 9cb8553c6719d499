import { action } from '@/core/actions'
import type { Organization } from '@/core/records/copyright'
import { log } from '@/core/utils/log'
import { uniqueBy } from '@/core/utils/uniqueBy'

import { downloadPaths } from '../files/downloadPaths'
import { downloadFile } from './downloadFile'
import type { Job } from './job'

async function downloadLogo(job: Job, bibleId: string, { slug, logos: [logo] }: Organization) {
  if (!logo) return undefined
  try {
    // Takes the word between a dot and a query, a fragment or the end: "logo.svg?v=2" gives "svg",
    // and a link without such a word gives "png".
    const extension = /\.(\w+)(?:[?#]|$)/.exec(logo.url)?.[1] ?? 'png'
    const destination = downloadPaths.logo(bibleId, `${slug}.${extension}`)
    await downloadFile(job, { id: `${bibleId}-copyrightJson${slug}`, url: logo.url, destination })
    return destination
  } catch (error) {
    // The copyright notice can be shown without the logo.
    log('Logo not downloaded', error)
    return undefined
  }
}

export async function downloadCopyrightBible(job: Job, { bibleId }: { bibleId: string }) {
  const entries = await job.api.downloadCopyright(bibleId)
  // Of equal notices only the first is kept. The reader hides those of films, so they come last.
  const filmsLast = entries.sort((a, b) => +a.type.includes('video') - +b.type.includes('video'))
  const copyrights = uniqueBy(filmsLast, ({ copyright }) => copyright?.copyright)
  const holders = copyrights.flatMap(({ copyright }) => copyright?.organizations ?? [])

  const paths = new Map<string, string | undefined>()
  for (const holder of holders) {
    // Asks has() because a failed logo is stored as undefined, and must not be requested again for
    // the next holder with the same slug.
    if (!paths.has(holder.slug)) paths.set(holder.slug, await downloadLogo(job, bibleId, holder))
    const url = paths.get(holder.slug)
    if (url) holder.logos = [{ url }]
  }
  job.dispatch(action('DOWNLOAD_COPYRIGHT_SUCESS', { bibleId, copyrights }))
}
