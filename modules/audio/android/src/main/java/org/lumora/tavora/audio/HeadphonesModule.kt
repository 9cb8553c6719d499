package org.lumora.tavora.audio

import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import android.media.AudioManager
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Reports that headphones were unplugged or disconnected, which moves the sound to the speaker. */
class HeadphonesModule : Module() {
  private val receiver = object : BroadcastReceiver() {
    override fun onReceive(context: Context, intent: Intent) {
      sendEvent("onUnplugged")
    }
  }

  override fun definition() = ModuleDefinition {
    Name("Headphones")

    Events("onUnplugged")

    OnCreate {
      appContext.reactContext?.registerReceiver(
        receiver,
        IntentFilter(AudioManager.ACTION_AUDIO_BECOMING_NOISY)
      )
    }

    OnDestroy {
      appContext.reactContext?.unregisterReceiver(receiver)
    }
  }
}
