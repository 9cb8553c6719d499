/**
 * Adds Swift code to the iOS app delegate that creates the downloads folder and excludes it from
 * backups.
 */
const { withAppDelegate } = require('expo/config-plugins')
const { insertBefore } = require('./replaceOnce')

// The app never deletes this folder, so it stays excluded.
const CODE = `    // Downloads can be fetched again, and would fill the user's iCloud.
    let documents = FileManager.default.urls(for: .documentDirectory, in: .userDomainMask)[0]
    var downloads = documents.appendingPathComponent("Tavora/downloads", isDirectory: true)
    var values = URLResourceValues()
    values.isExcludedFromBackup = true
    try? FileManager.default.createDirectory(at: downloads, withIntermediateDirectories: true)
    try? downloads.setResourceValues(values)

`

// The code goes in front of the line that creates the delegate, so it runs at launch. The folder
// is created first because the exclusion can be set only on one that exists.
module.exports = (config) =>
  withAppDelegate(config, (mod) => {
    mod.modResults.contents = insertBefore(
      mod.modResults.contents,
      '    let delegate = ReactNativeDelegate()',
      CODE,
    )
    return mod
  })
