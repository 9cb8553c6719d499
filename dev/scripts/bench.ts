import { chapter } from '@dev/bench/chapter'
import { download } from '@dev/bench/download'
import { bundle, start } from '@dev/bench/firstScreen'
import { list } from '@dev/bench/list'
import { playlist } from '@dev/bench/playlist'
import { resume } from '@dev/bench/resume'
import { command } from './run'

const figures: Record<string, () => Promise<void>> = {
  start,
  bundle,
  list,
  chapter,
  download,
  playlist,
  resume,
}

command(async (names) => {
  const known = Object.keys(figures)
  const unknown = names.find((name) => !known.includes(name))
  if (unknown) throw new Error(`There is no figure "${unknown}": choose from ${known.join(', ')}.`)

  console.log('Building and measuring; each figure is the app against a bare page.')
  for (const name of names.length > 0 ? names : known) await figures[name]?.()
})
