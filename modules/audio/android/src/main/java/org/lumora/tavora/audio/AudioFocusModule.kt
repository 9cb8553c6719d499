package org.lumora.tavora.audio

import android.content.Context
import android.media.AudioManager
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** The right to be heard: while the app has it, other apps are silent, and a call can take it. */
@Suppress("DEPRECATION") // What replaces these methods does not exist before Android 8.
class AudioFocusModule : Module() {
  private val audioManager: AudioManager?
    get() = appContext.reactContext?.getSystemService(Context.AUDIO_SERVICE) as? AudioManager

  private val listener = AudioManager.OnAudioFocusChangeListener { change ->
    when (change) {
      AudioManager.AUDIOFOCUS_GAIN -> sendEvent("onRegained")
      AudioManager.AUDIOFOCUS_LOSS -> sendEvent("onLost", mapOf("isTemporary" to false))
      AudioManager.AUDIOFOCUS_LOSS_TRANSIENT -> sendEvent("onLost", mapOf("isTemporary" to true))
    }
  }

  override fun definition() = ModuleDefinition {
    Name("AudioFocus")

    Events("onLost", "onRegained")

    Function("request") {
      val result = audioManager?.requestAudioFocus(
        listener,
        AudioManager.STREAM_MUSIC,
        AudioManager.AUDIOFOCUS_GAIN
      )
      result == AudioManager.AUDIOFOCUS_REQUEST_GRANTED
    }

    Function("abandon") {
      audioManager?.abandonAudioFocus(listener)
    }

    OnDestroy {
      audioManager?.abandonAudioFocus(listener)
    }
  }
}
