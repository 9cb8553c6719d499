/*
 * Runs the start-up steps that need no React tree, then registers `AppRoot`. The order matters for
 * notifications: their handler is configured before the root component can render and show or
 * receive any.
 */
import { registerRootComponent } from 'expo'
import { LogBox } from 'react-native'

import { handleNotification } from '@/navigation/links/handleNotification'
import { analytics } from '@/platform/analytics/analytics'
import { preventDoubleClickSelection } from '@/platform/browser/preventDoubleClickSelection'
import { enableSpaceKey } from '@/platform/focus/focus'
import { notifications } from '@/platform/notifications/notifications'

import { AppRoot } from './AppRoot'

analytics.enable()
enableSpaceKey()
preventDoubleClickSelection()
notifications.configure(handleNotification)
// Warnings still reach the console.
LogBox.ignoreAllLogs()

registerRootComponent(AppRoot)
