import AVFoundation
import Combine
import ExpoModulesCore
import MediaPlayer
import UIKit

/** What expo-audio's playlist lacks on iOS. */
public class PlaylistExtrasModule: Module {
  private weak var player: AVQueuePlayer?
  private var subscriptions = Set<AnyCancellable>()
  private var hadHeadphones = false
  private var backgroundTask = UIBackgroundTaskIdentifier.invalid
  private var pauseCommand: AnyCancellable?

  public func definition() -> ModuleDefinition {
    Name("PlaylistExtras")

    Events("onCall", "onCallEnded", "onEnded", "onFailed", "onLoading", "onPause", "onReset", "onUnplugged")

    Function("isPaused") {
      return self.player?.rate == 0
    }

    // The library's own seek sets no tolerance, and so may miss the position by several seconds.
    AsyncFunction("seek") { (playlist: SharedRef<AVQueuePlayer>, seconds: Double, promise: Promise) in
      let time = CMTime(seconds: seconds, preferredTimescale: CMTimeScale(NSEC_PER_SEC))
      playlist.ref.seek(to: time, toleranceBefore: .zero, toleranceAfter: .zero) { _ in
        promise.resolve()
      }
    }

    AsyncFunction("watch") { (playlist: SharedRef<AVQueuePlayer>) in
      self.watch(playlist.ref)
    }.runOnQueue(.main)
  }

  private func watch(_ player: AVQueuePlayer) {
    self.player = player
    subscriptions.removeAll()

    // Otherwise iOS also reports headphones that are taken off as a call, and what a call pauses is resumed.
    if #available(iOS 17.0, *) {
      try? AVAudioSession.sharedInstance().setPrefersInterruptionOnRouteDisconnect(false)
    }

    // The library reports no failure, and the system then goes on to the next track.
    player.publisher(for: \.currentItem?.status).sink { [weak self] status in
      if status == .failed {
        self?.sendEvent("onFailed")
      }
    }.store(in: &subscriptions)

    // Without a sound, iOS suspends the app after some seconds, and the player could not try again. A failure may
    // pause the player, so only the next sound ends the task.
    player.publisher(for: \.timeControlStatus).receive(on: DispatchQueue.main).sink { [weak self] status in
      if status == .waitingToPlayAtSpecifiedRate {
        self?.beginBackgroundTask()
        self?.sendEvent("onLoading")
        self?.pauseCommand = self?.observePauseCommand()
      } else if status == .playing {
        self?.endBackgroundTask()
        self?.pauseCommand = nil
      }
    }.store(in: &subscriptions)

    // Films report their end, too.
    observe(.AVPlayerItemDidPlayToEndTime) { [weak self, weak player] notification in
      if let item = notification.object as? AVPlayerItem, item == player?.currentItem {
        self?.sendEvent("onEnded")
      }
    }

    observe(AVAudioSession.interruptionNotification) { [weak self] notification in
      self?.onInterruption(notification.userInfo ?? [:])
    }

    observe(AVAudioSession.routeChangeNotification) { [weak self] notification in
      let reason = notification.userInfo?[AVAudioSessionRouteChangeReasonKey] as? UInt
      if reason == AVAudioSession.RouteChangeReason.oldDeviceUnavailable.rawValue {
        self?.sendEvent("onUnplugged")
      }
    }

    observe(AVAudioSession.mediaServicesWereResetNotification) { [weak self] _ in
      self?.sendEvent("onReset")
    }
  }

  private func observe(_ name: Notification.Name, _ onNotification: @escaping (Notification) -> Void) {
    NotificationCenter.default.publisher(for: name).sink(receiveValue: onNotification).store(in: &subscriptions)
  }

  /**
   While a track loads, the library obeys "pause", but does not report it. Each stall adds a new target, because a film
   removes all of them.
   */
  private func observePauseCommand() -> AnyCancellable {
    let command = MPRemoteCommandCenter.shared().pauseCommand
    let target = command.addTarget { [weak self] _ in
      self?.sendEvent("onPause")
      return .success
    }
    return AnyCancellable { command.removeTarget(target) }
  }

  private func onInterruption(_ info: [AnyHashable: Any]) {
    if info[AVAudioSessionInterruptionTypeKey] as? UInt == AVAudioSession.InterruptionType.began.rawValue {
      hadHeadphones = hasHeadphones()
      sendEvent("onCall")
    } else if info[AVAudioSessionInterruptionOptionKey] as? UInt
      == AVAudioSession.InterruptionOptions.shouldResume.rawValue {
      // A call itself also moves the sound of wireless headphones, so only the routes before and after it count.
      sendEvent("onCallEnded", ["isUnplugged": hadHeadphones && !hasHeadphones()])
    }
  }

  private func hasHeadphones() -> Bool {
    return AVAudioSession.sharedInstance().currentRoute.outputs.contains {
      $0.portType != .builtInSpeaker && $0.portType != .builtInReceiver
    }
  }

  private func beginBackgroundTask() {
    if backgroundTask == .invalid {
      // Not weak: iOS ends an app whose task does not end.
      backgroundTask = UIApplication.shared.beginBackgroundTask { self.endBackgroundTask() }
    }
  }

  private func endBackgroundTask() {
    if backgroundTask != .invalid {
      UIApplication.shared.endBackgroundTask(backgroundTask)
      backgroundTask = .invalid
    }
  }
}
