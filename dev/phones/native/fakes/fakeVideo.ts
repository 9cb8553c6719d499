import type { Bridge } from '../bridge'
import { Emitter } from '../Emitter'
import { audioSessionOf } from './fakeAudio'

/** expo-video. Returns the players that the app has created; their `emit` sends an event. */
export function fakeVideo(bridge: Bridge) {
  const players: VideoPlayer[] = []

  class VideoPlayer extends Emitter {
    playing = false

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
      this.playing = true
      audioSessionOf(bridge).isMixing = true
    }
    pause() {
      this.playing = false
    }
  }

  bridge.addExpoModule('ExpoVideo', { VideoPlayer, VideoThumbnail: class extends Emitter {} })
  return { players }
}
