import type { Bridge } from './bridge'
import { fakeAnimation } from './fakes/fakeAnimation'
import { fakeAudio } from './fakes/fakeAudio'
import { fakeAuthSession } from './fakes/fakeAuthSession'
import { fakeDatePicker } from './fakes/fakeDatePicker'
import { fakeDevice } from './fakes/fakeDevice'
import { fakeDownloader } from './fakes/fakeDownloader'
import { fakeFetch } from './fakes/fakeFetch'
import { fakeFiles } from './fakes/fakeFiles'
import { fakeGestures } from './fakes/fakeGestures'
import { fakeLinks } from './fakes/fakeLinks'
import { fakeNetwork } from './fakes/fakeNetwork'
import { fakeNotifications } from './fakes/fakeNotifications'
import { fakeStorage } from './fakes/fakeStorage'
import { fakeVideo } from './fakes/fakeVideo'
import type { ViewTree } from './viewTree'

/** Each fake registers its native modules. What it returns is `phone.native.<name>` in a test. */
export function installFakes(bridge: Bridge, views: ViewTree) {
  const animation = fakeAnimation(bridge, views)
  return {
    audio: fakeAudio(bridge),
    authSession: fakeAuthSession(bridge),
    datePicker: fakeDatePicker(bridge),
    device: fakeDevice(bridge),
    downloader: fakeDownloader(bridge),
    fetch: fakeFetch(bridge),
    files: fakeFiles(bridge),
    gestures: fakeGestures(bridge, animation.handleEvent),
    links: fakeLinks(bridge),
    network: fakeNetwork(bridge),
    notifications: fakeNotifications(bridge),
    storage: fakeStorage(bridge),
    video: fakeVideo(bridge),
  }
}
