const { withMainActivity } = require('expo/config-plugins')
const { insertBefore } = require('./replaceOnce')

const CODE = `    // A reopened activity gets the link again that first started it.
    val isFromHistory = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) intent.data = null

`

/**
 * When Android has ended the app and the user returns to it, the intent still has the link of the
 * last start. Without this the app would open that link again.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    mod.modResults.contents = insertBefore(
      mod.modResults.contents,
      '    super.onCreate(null)',
      CODE,
    )
    return mod
  })
