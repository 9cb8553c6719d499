const { withMainActivity } = require('expo/config-plugins')
const { insertBefore } = require('./insertBefore')

const CODE = `    // A reopened activity gets the link again that first started it.
    val isFromHistory = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) intent.data = null

`

/** Otherwise returning to the app, after Android has ended it, follows yesterday's link once more. */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    mod.modResults.contents = insertBefore(
      mod.modResults.contents,
      '    super.onCreate(null)',
      CODE,
    )
    return mod
  })
