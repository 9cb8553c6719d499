import { buildWeb } from '@dev/bundler/buildWeb'

/** `npm test` hands in the build as it ships; run alone, journeys take a quick one. */
export default async function globalSetup() {
  process.env.TAVORA_BUILD ??= await buildWeb('app')
}
