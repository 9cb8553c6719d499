import { setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio'

/** A missed setting: the player still plays. */
const ignore = () => undefined

/** Lets the player sound behind the lock screen and in silent mode, and pauses other apps meanwhile. */
export const setAudioMode = () =>
  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: true,
    interruptionMode: 'doNotMixPersistent',
  }).catch(ignore)

/**
 * After a call, the library activates the audio on iOS, and then resumes what the call has paused. Any further
 * activation waits for both.
 */
export const waitForResumption = () => setIsAudioActiveAsync(true).catch(ignore)
