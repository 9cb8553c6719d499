import fs from 'node:fs'
import { setImmediate, setTimeout } from 'node:timers/promises'
import { inspect } from 'node:util'
import type vm from 'node:vm'
import type { PhoneSystem } from '@dev/bundler/buildPhone'
import type { Switches } from '@dev/testing/switches'
import type { Camera } from '../camera/loadCamera'
import type { AppProcess, Hardware } from '../native/bridge'
import { launchApp } from '../native/launchApp'
import type { View } from '../native/viewTree'
import { createFinger } from './createFinger'
import { findViews, shownTexts, shownViews, touchableRoots, type Target } from './findViews'

const TIMEOUT_MS = 20_000
const POLL_MS = 20
/** A film or a download never calms down. */
const CALM_TIMEOUT_MS = 3000

export type Phone = ReturnType<typeof createPhone>

/** A busy button shows a spinner and ignores touches. */
function isReady({ props }: View) {
  const state = props.accessibilityState as { disabled?: boolean; busy?: boolean } | undefined
  return !state?.disabled && !state?.busy
}

/** A phone with the app freshly installed. The app starts with the first step that needs it. */
export function createPhone(
  os: PhoneSystem,
  script: vm.Script,
  services: Switches,
  camera: Camera,
) {
  const hardware: Hardware = { os, servicesUrl: services.url, faults: [], kept: new Map(), camera }
  let running: ReturnType<typeof launchApp> | undefined
  const app = () => running ?? start()
  const roots = () => app().views.roots()

  function start(url?: string) {
    const process: AppProcess = { startUrl: url, latestUrl: url, restart: run }
    function run() {
      running?.quit()
      return (running = launchApp(script, hardware, process))
    }
    return run()
  }

  function describeScreen() {
    const ids = shownViews(roots()).flatMap(
      ({ props }) => (props.testID as string | undefined) ?? [],
    )
    const texts = shownTexts(roots()).join(' | ').slice(0, 1500)
    return `Test IDs: ${[...new Set(ids)].join(', ')}\nTexts: ${texts}`
  }

  /** Resolves with the first truthy result. A fault of the app ends the wait at once. */
  async function waitFor<T>(what: string, check: () => T | Promise<T>) {
    const deadline = Date.now() + TIMEOUT_MS
    for (;;) {
      const result = await check()
      if (hardware.faults.length > 0) throw new Error(hardware.faults.splice(0).join('\n\n'))
      if (result) return result
      if (Date.now() > deadline) throw new Error(`Waited in vain for ${what}.\n${describeScreen()}`)
      await setTimeout(POLL_MS)
    }
  }

  // A view exists before its effects have run, and the navigator does not respond before that.
  const findTouchable = (target: Target) =>
    waitFor(inspect(target), () =>
      app().runtime.isRendering()
        ? undefined
        : findViews(touchableRoots(roots()), target).find(isReady),
    )

  /** Sends a native event, such as "topScroll", to a view, and lets React render. */
  async function send(view: View, event: string, payload?: object) {
    app().views.send(view, event, payload)
    do await setImmediate()
    while (app().runtime.isRendering())
  }

  const finger = createFinger(app, send)

  function setLocked(isLocked: boolean) {
    app().bridge.isInBackground = isLocked
    app().runtime.setTimersPaused(isLocked)
    app().views.setPaused(isLocked)
    app().bridge.emit('appStateDidChange', { app_state: isLocked ? 'background' : 'active' })
  }

  function quit() {
    running?.quit()
    running = undefined
  }

  return {
    os,
    /** A test fails if any are left at its end. One that causes a fault on purpose removes it. */
    faults: hardware.faults,
    /** What the fakes of the native modules let a test see and do. */
    get native() {
      return app().fakes
    },
    waitFor,
    send,
    /** The matching views that are shown right now. */
    views: (target: Target) => findViews(roots(), target),
    find: (target: Target) => waitFor(inspect(target), () => findViews(roots(), target)[0]),
    expectGone: (target: Target) =>
      waitFor(`the end of ${inspect(target)}`, () => findViews(roots(), target).length === 0),
    /** Waits for a text that contains `part`. */
    expectText: (part: string) =>
      waitFor(`"${part}"`, () => shownTexts(roots()).some((text) => text.includes(part))),

    async press(target: Target) {
      const view = await findTouchable(target)
      // Sent together: a slow render in between would turn the tap into a long press.
      await Promise.all([finger.touch(view, 'topTouchStart'), finger.touch(view, 'topTouchEnd')])
    },
    /** Keeps the finger down until `until` shows. */
    async longPress(target: Target, until: Target) {
      const view = await findTouchable(target)
      await finger.touch(view, 'topTouchStart')
      await waitFor(inspect(until), () => findViews(roots(), until)[0])
      await finger.touch(view, 'topTouchEnd')
    },
    /** Puts a finger on a view, for a drag. Returns the functions that move and lift it. */
    hold: async (target: Target) => finger.putDown(await findTouchable(target)),
    async type(target: Target, text: string) {
      const field = await findTouchable(target)
      const eventCount = Number(field.props.mostRecentEventCount ?? 0) + 1
      await send(field, 'topChange', { text, eventCount })
    },
    /** The keyboard's return key. */
    async submit(target: Target) {
      await send(await findTouchable(target), 'topSubmitEditing')
    },
    expectFocus: (target: Target) =>
      waitFor(`the focus on ${inspect(target)}`, () =>
        findViews(roots(), target).some(app().views.hasFocus),
      ),
    /** Android's back button. An open modal gets it instead of the app. */
    async pressBack() {
      const modal = findViews(roots(), { type: /ModalHostView/ }).at(-1)
      if (modal) return send(modal, 'topRequestClose')
      app().bridge.emit('hardwareBackPress')
      await setImmediate()
    },

    /** Writes a PNG or WebP of the screen, once nothing changes on it any more. */
    async picture(file: string) {
      const { views, runtime } = app()
      const deadline = Date.now() + CALM_TIMEOUT_MS
      while ((runtime.isRendering() || !views.layout.isCalm()) && Date.now() < deadline) {
        await setTimeout(POLL_MS)
      }
      const format = file.endsWith('.webp') ? 'WEBP' : 'PNG'
      fs.writeFileSync(file, await views.layout.takePicture(format))
    },
    /** Where a view lies in its parent (`x`, `y`) and on the screen (`pageX`, `pageY`). */
    frameOf: (view: View) => app().views.layout.frameOf(view),
    /** Returns the keyboard's `pageY`. */
    openKeyboard: () => app().views.layout.openKeyboard(),
    /** Scrolls a list or page as a finger would. */
    async scroll(target: Target, y: number) {
      const view = await waitFor(inspect(target), () => findViews(roots(), target)[0])
      app().views.layout.scroll(view, 'scrollTo', [0, y, true])
      await setImmediate()
    },

    /** Sends the app to the background, where no timer runs. */
    lock: () => setLocked(true),
    unlock: () => setLocked(false),
    /** Stops the app's JavaScript until `thaw`, as a busy or sleeping phone does. */
    freeze: () => app().bridge.freeze(),
    thaw: () => app().bridge.thaw(),
    /** Moves the app's clock forward without running its timers, as behind the lock screen. */
    passTime: (seconds: number) => app().bridge.passTime(seconds),
    /**
     * What Android does when the user closes the app while it plays, or changes the system's text
     * size: the app's process and its JavaScript go on, and render into a new window.
     */
    replaceWindow: () => app().replaceWindow(),
    /** How many updates of the screen Android has to catch up with at the next `unlock`. */
    countKeptCommits: () => app().views.countKeptCommits(),
    async goOffline() {
      await services.setOffline(true)
      app().fakes.network.setConnected(false)
    },
    async goOnline() {
      await services.setOffline(false)
      app().fakes.network.setConnected(true)
    },
    /** Opens a URL from outside the app, and starts the app with it unless it is running. */
    openUrl(url: string) {
      if (!running) return void start(url)
      running.bridge.process.latestUrl = url
      running.bridge.emit('url', { url })
    },
    /** Ends the app's process. The next step starts it again, on what it has stored. */
    quit,
  }
}
