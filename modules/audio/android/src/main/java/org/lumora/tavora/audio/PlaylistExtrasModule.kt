package org.lumora.tavora.audio

import android.media.AudioManager
import androidx.media3.common.C
import androidx.media3.common.Player
import androidx.media3.exoplayer.ExoPlayer
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import expo.modules.kotlin.sharedobjects.SharedRef

/** What expo-audio's playlist lacks on Android. */
class PlaylistExtrasModule : Module() {
  /** JavaScript reads it on its own thread, where the player must not be asked. */
  @Volatile
  private var isPaused = true

  override fun definition() = ModuleDefinition {
    Name("PlaylistExtras")

    Events("onEnded", "onPausedWhileLoading")

    // After an error or "stop" the player plays nothing, not even another track, until it prepares again.
    AsyncFunction("prepare") { playlist: SharedRef<ExoPlayer> ->
      // Otherwise a locked phone can fall asleep while a stream loads, and then stays silent.
      playlist.ref.setWakeMode(C.WAKE_MODE_NETWORK)
      playlist.ref.prepare()
    }.runOnQueue(Queues.MAIN)

    Function("isInCall") {
      val mode = appContext.reactContext?.getSystemService(AudioManager::class.java)?.mode
      mode == AudioManager.MODE_RINGTONE || mode == AudioManager.MODE_IN_CALL
    }

    Function("isPaused") { isPaused }

    AsyncFunction("watch") { playlist: SharedRef<ExoPlayer> ->
      playlist.ref.addListener(createListener(playlist.ref))
    }.runOnQueue(Queues.MAIN)
  }

  private fun createListener(player: ExoPlayer) = object : Player.Listener {
    // The library reports a pause only if the player was ready.
    override fun onPlayWhenReadyChanged(playWhenReady: Boolean, reason: Int) {
      isPaused = !playWhenReady
      if (isPaused && player.playbackState != Player.STATE_READY) {
        sendEvent("onPausedWhileLoading")
      }
    }

    // Comes before `onMediaItemTransition`, with which the library reports the next track.
    override fun onPositionDiscontinuity(
      oldPosition: Player.PositionInfo,
      newPosition: Player.PositionInfo,
      reason: Int
    ) {
      if (reason == Player.DISCONTINUITY_REASON_AUTO_TRANSITION) {
        sendEvent("onEnded")
      }
    }
  }
}
