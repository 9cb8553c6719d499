// Runs after each installation. The phones' builds compile the downloader from its source in node_modules.
const fs = require('node:fs')
const path = require('node:path')
const { insertBefore, replaceOnce } = require('./replaceOnce')

const library = require.resolve('@kesha-antonov/react-native-background-downloader/package.json')
const folder = path.join(path.dirname(library), 'android/src/main/java/com/eko')
const iosModule = path.join(path.dirname(library), 'ios/RNBackgroundDownloader.mm')

function change(name, ...edits) {
  const file = path.resolve(folder, name)
  const source = fs.readFileSync(file, 'utf8')
  fs.writeFileSync(
    file,
    edits.reduce((text, edit) => edit(text), source),
  )
}
const insert = (code, line) => (source) => insertBefore(source, line, code)
const replace = (part, replacement) => (source) => replaceOnce(source, part, replacement)

// After 30 seconds without data the library ends a transfer and reports nothing. After a broken
// connection it starts again at the first byte. Now it continues at the last one in both cases.
change(
  'ResumableDownloader.kt',
  replace('private fun downloadWithResume(', 'private tailrec fun downloadWithResume('),
  insert(
    `    val firstByte = state.bytesDownloaded.get()
`,
    `    var connection: HttpURLConnection? = null
    var inputStream`,
  ),
  insert(
    `      // Meanwhile another network may take over. If there is none, the system pauses the transfer.
      if (state.bytesDownloaded.get() > 0) runCatching { Thread.sleep(5_000) }
`,
    '      // Determine result based on state - expected exceptions vs real errors',
  ),
  insert(
    `        e is java.io.IOException && state.bytesDownloaded.get() > firstByte ->
          DownloadResult.SessionInvalidated(state.id)
`,
    `        else -> {
          // Unexpected error`,
  ),
  insert(
    `    // Nobody has paused or stopped the transfer if its session is still the current one.
    if (result is DownloadResult.SessionInvalidated && state.sessionId.get() == expectedSessionId) {
      return downloadWithResume(state, listener, expectedSessionId)
    }

`,
    '    // Handle the result by notifying the listener',
  ),
)
// The library continues at the position where the transfer was resumed last. If Android has ended the
// app since then, or the storage was full, the file has more, and that part would be in it twice.
change(
  'ResumableDownloader.kt',
  insert(
    `      if (state.bytesDownloaded.get() > 0) state.bytesDownloaded.set(File(state.destination).length())
`,
    '      val startByte = state.bytesDownloaded.get()',
  ),
  insert(
    `              if (state.bytesTotal > 0 && total != state.bytesTotal) error("The file has changed")
`,
    '              state.bytesTotal = total',
  ),
)
// Otherwise a transfer could only continue on the network with which it began.
change('UIDTDownloadJobService.kt', replace('network = params.network', 'network = null'))

// Android demands a notification for each transfer. The library's have no text, and stay after a pause.
// Now all transfers share one, which has a title and goes with the last of them.
change(
  'uidt/UIDTNotificationIds.kt',
  replace(
    ' UIDTConstants.NOTIFICATION_ID_BASE + offsetFor(configId)\n',
    ' UIDTConstants.NOTIFICATION_ID_BASE\n',
  ),
)
change(
  'UIDTDownloadJobService.kt',
  replace(
    ' notification, JOB_END_NOTIFICATION_POLICY_DETACH)',
    ' notification, JOB_END_NOTIFICATION_POLICY_REMOVE)',
  ),
)
// The service for older versions of Android has one for all. It also stayed while all transfers were
// paused, and when one had begun in the background, where the service must not come to the foreground.
change(
  'ResumableDownloadService.kt',
  insert(
    `    if (activeDownloads.keys.all { resumableDownloader.isPaused(it) }) {
      releaseWakeLock()
      stopForeground(STOP_FOREGROUND_REMOVE)
      isForeground = false
    }
    if (!isForeground) return
`,
    `    val notificationManager = getSystemService(Context.NOTIFICATION_SERVICE) as NotificationManager
    notificationManager.notify(`,
  ),
)
const started = `        if (!config.showNotificationsEnabled) {
            return NotificationCompat.Builder(context, channelId)
                .setContentTitle`
const ended = `        return NotificationCompat.Builder(context, UIDTConstants.NOTIFICATION_CHANNEL_SILENT_ID)
            .setContentTitle`
change(
  'uidt/UIDTNotificationManager.kt',
  replace(`${started}("")`, `${started}(customTitle)`),
  replace(`${ended}("")`, `${ended}(UIDTJobRegistry.activeJobs.values.firstOrNull()?.customTitle)`),
)

// The library ends its session before a restart of the JavaScript, but on a notification that React Native no
// longer sends. The old module would then get the reports of all further transfers.
change(
  iosModule,
  insert(
    `- (void)invalidate {
    [self unregisterSession];
    [self unregisterBridgeListener];
}

`,
    '- (void)handleBridgeHotReload:(NSNotification *) note {',
  ),
)
