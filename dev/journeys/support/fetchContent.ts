import { config } from '@/config'
import { camelizeKeys } from '@/core/utils/keyCase'
import type { Switches } from '@dev/testing/switches'

/** What the content platform sends the app at `path`. */
export async function fetchContent<Data>(services: Switches, path: string) {
  const response = await fetch(`${services.url}/hlx/api/${path}?v=4&key=${config.platformKey}`)
  if (!response.ok) throw new Error(`"${path}" responded with ${response.status}`)
  return (camelizeKeys(await response.json()) as { data: Data }).data
}
