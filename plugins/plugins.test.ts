/*
 * Runs config plugins against the native template inside the installed `expo` package, so that an
 * upgrade which moves their anchor lines fails here rather than in a native build. Each case is
 * applied to the template, to its own result and to unrelated source.
 */
import { execFileSync } from 'node:child_process'
import path from 'node:path'
import { BASE_DOWNLOADS_PATH } from '@/core/constants'

type Mod = (config: object) => Promise<{ modResults: { contents: string } }>
type Plugin = (config: object) => { mods: Record<string, Record<string, Mod>> }

const template = path.join(path.dirname(require.resolve('expo/package.json')), 'template.tgz')
/**
 * `-O` writes the file to standard output, so nothing is unpacked to disk.
 */
const readTemplate = (file: string) =>
  execFileSync('tar', ['-xOzf', template, `package/${file}`], { encoding: 'utf8' })

test.each([
  [
    'withDownloadEvents',
    'ios/HelloWorld/AppDelegate.swift',
    ['ios', 'appDelegate'],
    'handleEventsForBackgroundURLSession',
  ],
  [
    'withOwnStatusBar',
    'ios/HelloWorld/AppDelegate.swift',
    ['ios', 'appDelegate'],
    'childViewControllerForStatusBarStyle',
  ],
  [
    'withoutDownloadsInBackup',
    'ios/HelloWorld/AppDelegate.swift',
    ['ios', 'appDelegate'],
    `"${BASE_DOWNLOADS_PATH}"`,
  ],
  [
    'withoutOldLinks',
    'android/app/src/main/java/com/helloworld/MainActivity.kt',
    ['android', 'mainActivity'],
    'intent.data = null',
  ],
] as const)(
  '%s fits the installed template, and refuses another',
  async (name, file, mod, code) => {
    const plugin = jest.requireActual<Plugin>(`./${name}`)
    // Calling the plugin merely registers a mod under its platform and name, such as `ios` and
    // `appDelegate`. The test then calls that mod itself, with just the fields given here.
    const run = (contents: string) =>
      plugin({}).mods[mod[0]]?.[mod[1]]?.({ modRequest: {}, modResults: { contents } })

    const once = await run(readTemplate(file))
    expect(once?.modResults.contents).toContain(code)
    // A second run must add nothing, as the native folder may already have the code.
    expect(await run(once?.modResults.contents ?? '')).toEqual(once)
    await expect(run('class Other {}')).rejects.toThrow('change the file in plugins')
  },
)
