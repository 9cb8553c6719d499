import { buildWeb } from '@dev/bundler/buildWeb'

/** `npm test` passes in the production build; run alone, journeys use a quick one. */
export default async function globalSetup() {
  process.env.TAVORA_BUILD ??= await buildWeb('app')
}
