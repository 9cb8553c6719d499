package org.lumora.tavora.audio

import android.content.Context
import android.media.AudioAttributes
import android.media.AudioFocusRequest
import android.media.AudioManager
import android.os.Build
import android.os.Handler
import android.os.Looper
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** The right to be heard: while the app has it, other apps are silent, and a call can take it. */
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

  private val focusRequest by lazy {
    AudioFocusRequest.Builder(AudioManager.AUDIOFOCUS_GAIN)
      .setAudioAttributes(
        AudioAttributes.Builder()
          .setUsage(AudioAttributes.USAGE_MEDIA)
          .setContentType(AudioAttributes.CONTENT_TYPE_MUSIC)
          .build()
      )
      // Android's default is the thread that first asked for the audio manager. That may be the
      // JavaScript thread, which ends when the app restarts for another language.
      .setOnAudioFocusChangeListener(listener, Handler(Looper.getMainLooper()))
      .build()
  }

  @Suppress("DEPRECATION") // Android 7 has only the older method.
  private fun request() = if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.O) {
    audioManager?.requestAudioFocus(focusRequest)
  } else {
    audioManager?.requestAudioFocus(
      listener,
      AudioManager.STREAM_MUSIC,
      AudioManager.AUDIOFOCUS_GAIN
    )
  }

  @Suppress("DEPRECATION")
  private fun abandon() {
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.O) {
      audioManager?.abandonAudioFocusRequest(focusRequest)
    } else {
      audioManager?.abandonAudioFocus(listener)
    }
  }

  override fun definition() = ModuleDefinition {
    Name("AudioFocus")

    Events("onLost", "onRegained")

    Function("request") { request() == AudioManager.AUDIOFOCUS_REQUEST_GRANTED }

    Function("abandon") { abandon() }

    OnDestroy { abandon() }
  }
}
