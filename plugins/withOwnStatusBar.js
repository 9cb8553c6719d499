const { withAppDelegate } = require('expo/config-plugins')
const { insertBefore } = require('./replaceOnce')

const METHOD = `  override func createRootViewController() -> UIViewController {
    let controller = super.createRootViewController()
    let noChild: @convention(block) (UIViewController) -> UIViewController? = { _ in nil }
    for name in ["childViewControllerForStatusBarStyle", "childViewControllerForStatusBarHidden"] {
      class_addMethod(type(of: controller), NSSelectorFromString(name), imp_implementationWithBlock(noChild), "@@:")
    }
    return controller
  }

`

/**
 * react-native-screens lets iOS ask the open screen for the status bar's style, which then follows the
 * phone's theme instead of the app's. Without a child to ask, it is as React Native's `StatusBar` says.
 */
module.exports = (config) =>
  withAppDelegate(config, (mod) => {
    const source = insertBefore(mod.modResults.contents, 'import React\n', 'import UIKit\n')
    mod.modResults.contents = insertBefore(
      source,
      '  override func sourceURL(for bridge: RCTBridge)',
      METHOD,
    )
    return mod
  })
