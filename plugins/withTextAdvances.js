const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins')

/**
 * React Native measures a text by its letters' advances. Since Android 15, a text field breaks lines by
 * the letters' outlines, which can be wider: the last line of a note would be cut off.
 */
module.exports = (config) =>
  withAndroidStyles(config, (mod) => {
    mod.modResults = AndroidConfig.Styles.assignStylesValue(mod.modResults, {
      add: true,
      parent: AndroidConfig.Styles.getAppThemeGroup(),
      name: 'android:useBoundsForWidth',
      value: 'false',
    })
    return mod
  })
