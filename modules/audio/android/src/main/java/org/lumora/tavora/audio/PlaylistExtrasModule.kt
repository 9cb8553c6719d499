package org.lumora.tavora.audio

import androidx.media3.common.Player
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import expo.modules.kotlin.sharedobjects.SharedRef

/** What expo-audio's playlist lacks on Android. */
class PlaylistExtrasModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("PlaylistExtras")

    // After an error the player plays nothing, not even another track, until it prepares again.
    AsyncFunction("prepare") { playlist: SharedRef<Player> ->
      playlist.ref.prepare()
    }.runOnQueue(Queues.MAIN)
  }
}
