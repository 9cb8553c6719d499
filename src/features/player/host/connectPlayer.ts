import { action } from '@/core/actions'
import { AudioSourceTypes, DirectionTypes } from '@/core/appTypes'
import type { PlayerTrack } from '@/core/records/player'
import { appState } from '@/platform/appState/appState'
import type { PlayerEvent, RemoteCommand } from '@/platform/audio/types'
import { endStalledRequests } from '@/platform/http/fetchText'
import type { RootState } from '@/store/rootState'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { getHasConnection } from '@/store/shared/selectors'
import type { AppStore } from '@/store/shared/storeHooks'

import { audioPlayer } from '../audioPlayer'
import { advanceAtChapterEnd, moveChapter } from '../chapter/bibleAudioActions'
import { updatePlayingVerse } from '../chapter/playingVerse'
import { playerSeekTo } from '../playerActions'
import { getIsBibleMode } from '../playerSelectors'
import { skipMissingRecording, updateTrackSources } from '../playlist/playlistAudioActions'
import { savePosition } from '../tracks/savedPositions'
import { reportListening } from './reportListening'

/** At most this many seconds of the position are lost if the app is killed. */
const SAVE_DISTANCE = 5

function obeyRemote(remote: RemoteCommand, store: AppStore) {
  if (remote.command === 'seek') return store.dispatch(playerSeekTo(remote.position))
  if (remote.command === 'play') return audioPlayer.play()
  if (remote.command === 'pause') return audioPlayer.pause()

  const direction = remote.command === 'next' ? DirectionTypes.NEXT : DirectionTypes.PREVIOUS
  const isMoving = getIsBibleMode(store.getState())
    ? store.dispatch(moveChapter(direction))
    : audioPlayer.skipBy(direction)
  if (!isMoving) audioPlayer.stay()
}

const getWatched = (state: RootState) => ({
  mode: state.player.mode,
  speed: state.settings.audioSpeed,
  hasTrack: Boolean(state.player.currentTrack.id),
  verses: state.downloads.verses,
  isConnected: getHasConnection(state),
})

/** Store → player. */
function followStore(store: AppStore) {
  let last: Partial<ReturnType<typeof getWatched>> = {}

  function apply() {
    const before = last
    const now = getWatched(store.getState())
    last = now

    if (now.mode !== before.mode) audioPlayer.setRepeats(now.mode === AudioSourceTypes.PLAYLIST)
    if (now.speed !== before.speed) audioPlayer.setRate(now.speed)
    // Signing out and clearing the cache remove it from the store.
    if (before.hasTrack && !now.hasTrack) audioPlayer.reset()
    if (now.verses !== before.verses && now.mode !== AudioSourceTypes.BIBLE) {
      void store.dispatch(updateTrackSources())
    }
    if (now.isConnected && before.isConnected === false) audioPlayer.retry()
  }

  apply()
  return store.subscribe(apply)
}

/** Player → store and saved position, but not on every progress event. */
function followPlayer(store: AppStore) {
  let savedAt = 0

  function save() {
    savedAt = audioPlayer.getProgress().position
    savePosition(store.getState().player.mode)
  }

  function notePosition() {
    if (!audioPlayer.getTrack()) return
    save()
    store.dispatch(action('PLAYER_SET_CURRENT_TRACK_POSITION', { position: savedAt }))
  }

  function noteTrack() {
    const { queue, currentTrack, state } = store.getState().player
    const index = queue.findIndex(({ id }) => id === audioPlayer.getTrack()?.id)
    if (state.addingTracks || index < 0 || index === currentTrack.index) return
    store.dispatch(action('SET_CURRENT_TRACK', { index }))
  }

  function onEvent(event: PlayerEvent<PlayerTrack>) {
    switch (event.type) {
      case 'progress': {
        updatePlayingVerse()
        // The next chapter's recording is looked up behind the lock screen, too.
        endStalledRequests()
        const distance = Math.abs(audioPlayer.getProgress().position - savedAt)
        // While paused, only a seek changes the position, and no later event would save it.
        return distance >= (audioPlayer.isPlaying() ? SAVE_DISTANCE : 1) && save()
      }
      case 'state':
        if (event.state === 'playing') noteTrack()
        if (event.state === 'failed') void store.dispatch(skipMissingRecording())
        // The player waits for the next chapter, and the request for its recording may have failed.
        if (event.state === 'buffering' && !audioPlayer.getTrack()) retryFailed()
        return event.lastState === 'playing' && !audioPlayer.isPlaying() && notePosition()
      case 'trackChanged':
        // The same track again: a queue of one track has started over.
        return event.lastTrack === audioPlayer.getTrack() ? notePosition() : noteTrack()
      case 'queueEnded':
        return getIsBibleMode(store.getState()) && store.dispatch(advanceAtChapterEnd())
      case 'remote':
        return obeyRemote(event, store)
    }
  }

  return [
    audioPlayer.subscribe(onEvent),
    appState.subscribe((status) => status !== 'active' && notePosition()),
  ]
}

/** Keeps the audio player and the store in sync. The returned function also stops playback. */
export function connectPlayer(store: AppStore) {
  const subscriptions = [followStore(store), ...followPlayer(store), reportListening(store)]
  return () => {
    audioPlayer.reset()
    for (const unsubscribe of subscriptions) unsubscribe()
  }
}
