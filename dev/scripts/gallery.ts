import { buildWeb } from '@dev/bundler/buildWeb'
import { serveBuild } from '@dev/journeys/support/serveBuild'
import { command } from './run'

command(async () => {
  const { url } = await serveBuild(await buildWeb('gallery'))
  console.log(`The gallery is at ${url} (add ?page=NAME&theme=light&direction=rtl&language=ar).`)
})
