package org.lumora.tavora.audio

import android.media.AudioManager
import androidx.media3.common.C
import androidx.media3.exoplayer.ExoPlayer
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import expo.modules.kotlin.sharedobjects.SharedRef

/** What expo-audio's playlist lacks on Android. */
class PlaylistExtrasModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("PlaylistExtras")

    // After an error the player plays nothing, not even another track, until it prepares again.
    AsyncFunction("prepare") { playlist: SharedRef<ExoPlayer> ->
      // Otherwise a locked phone can fall asleep while a stream loads, and then stays silent.
      playlist.ref.setWakeMode(C.WAKE_MODE_NETWORK)
      playlist.ref.prepare()
    }.runOnQueue(Queues.MAIN)

    Function("isInCall") {
      val mode = appContext.reactContext?.getSystemService(AudioManager::class.java)?.mode
      mode == AudioManager.MODE_RINGTONE || mode == AudioManager.MODE_IN_CALL
    }
  }
}
