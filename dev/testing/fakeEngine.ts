import type { AudioTrack, CreateEngine, EngineEvent } from '@/platform/audio/types'

const silence = () => ({
  track: undefined as AudioTrack | undefined,
  upcoming: [] as readonly AudioTrack[],
  position: 0,
  isPlaying: false,
})

/**
 * The fake engine's playback state. In a test: `jest.mock('@/platform/audio/engine', () =>
 * jest.requireActual<object>('@dev/testing/fakeEngine'))`.
 */
export const speaker = { ...silence(), rate: 1, volume: 1 }

let listener: (event: EngineEvent) => void = () => undefined

/** Reports what the device would. */
export const reportFromEngine = (event: EngineEvent) => listener(event)

export function playTo(position: number) {
  speaker.position = position
  reportFromEngine({ type: 'playing' })
  reportFromEngine({ type: 'progress', position, duration: speaker.track?.duration ?? 0 })
}

export const createEngine: CreateEngine = (report) => {
  listener = report
  const set = (change: Partial<typeof speaker>) => void Object.assign(speaker, change)
  return {
    load: (track, position) => set({ ...silence(), track, position }),
    setUpcoming: (upcoming) => set({ upcoming }),
    wait: () => set({ isPlaying: false }),
    stay: () => undefined,
    unload: () => set(silence()),
    play: () => set({ isPlaying: true }),
    pause: () => set({ isPlaying: false }),
    stepAside: () => undefined,
    seek: (position) => set({ position }),
    setRate: (rate) => set({ rate }),
    setVolume: (volume) => set({ volume }),
  }
}
