import type { PageMeta } from '../loadState'

/** Requests every page of a list. The first one says how many there are; the others go out at once. */
export async function getAllPages<Page extends PageMeta & { data: unknown[] }>(
  getPage: (page: number) => Promise<Page>,
) {
  const first = await getPage(1)
  const { lastPage = 1 } = first
  const others = Array.from({ length: Math.max(0, lastPage - 1) }, (_, at) => getPage(at + 2))
  const data: Page['data'] = [first, ...(await Promise.all(others))].flatMap((page) => page.data)
  return { ...first, data, currentPage: lastPage }
}
