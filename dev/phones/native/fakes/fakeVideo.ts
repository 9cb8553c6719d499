import type { Bridge } from '../bridge'
import { Emitter } from '../Emitter'
import { audioSessionOf } from './fakeAudio'

/** expo-video. Returns the players that the app has created; their `emit` sends an event. */
export function fakeVideo(bridge: Bridge) {
  const players: VideoPlayer[] = []

  class VideoPlayer extends Emitter {
    playing = false
    isReleased = false
    status = 'loading'
    currentTime = 0
    duration = 20

    constructor(public source: { uri: string } | null) {
      super()
      players.push(this)
    }
    replace(source: VideoPlayer['source']) {
      this.source = source
    }
    async replaceAsync(source: VideoPlayer['source']) {
      this.source = source
    }
    play() {
      this.setPlaying(true)
      audioSessionOf(bridge).isMixing = true
    }
    pause() {
      this.setPlaying(false)
    }
    override release() {
      super.release()
      this.isReleased = true
      // expo-video removes everybody's keys.
      audioSessionOf(bridge).hasKeys = false
    }
    setPlaying(isPlaying: boolean) {
      if (this.isReleased) throw new Error('The video player was used after its release.')
      this.playing = isPlaying
      bridge.later(() => this.emit('playingChange', { isPlaying }))
    }
    setStatus(status: 'readyToPlay' | 'error') {
      this.status = status
      bridge.later(() => this.emit('statusChange', { status }))
    }
  }

  bridge.addExpoModule('ExpoVideo', { VideoPlayer, VideoThumbnail: class extends Emitter {} })
  return { players }
}
