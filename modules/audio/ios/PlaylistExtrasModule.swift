import AVFoundation
import Combine
import ExpoModulesCore

/** What expo-audio's playlist lacks on iOS. */
public class PlaylistExtrasModule: Module {
  private var failures: AnyCancellable?

  public func definition() -> ModuleDefinition {
    Name("PlaylistExtras")

    Events("onFailed")

    // The library's own seek sets no tolerance, and so may miss the position by several seconds.
    AsyncFunction("seek") { (playlist: SharedRef<AVQueuePlayer>, seconds: Double, promise: Promise) in
      let time = CMTime(seconds: seconds, preferredTimescale: CMTimeScale(NSEC_PER_SEC))
      playlist.ref.seek(to: time, toleranceBefore: .zero, toleranceAfter: .zero) { _ in
        promise.resolve()
      }
    }

    // The library reports no failure, and the system then goes on to the next track.
    Function("watch") { (playlist: SharedRef<AVQueuePlayer>) in
      self.failures = playlist.ref.publisher(for: \.currentItem?.status).sink { [weak self] status in
        if status == .failed {
          self?.sendEvent("onFailed")
        }
      }
    }
  }
}
