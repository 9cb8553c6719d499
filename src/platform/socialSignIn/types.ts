import type { ComponentType } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

/** Those that sign in on a web page. */
export type OpenIdProvider = 'google' | 'facebook'
export type Provider = OpenIdProvider | 'apple'

export interface Identity {
  /** The provider's id of the person. */
  id: string
  /** The provider's signed identity token: the proof that goes to the app service. */
  token: string
  email: string
  // Empty when the provider does not send it; Apple does so only at the first sign-in.
  name: string
  firstName: string
  lastName: string
}

/** Resolves to undefined when the person cancels, and rejects when the provider fails. */
export type SocialSignIn = (provider: Provider) => Promise<Identity | undefined>

export interface AuthWindow {
  getRedirectUrl: (provider: OpenIdProvider) => string
  /**
   * Shows the provider's page and resolves to the redirect URL, or to undefined if the page is closed.
   * Browsers close an earlier page, which may be hidden behind the app; phones show only one.
   */
  open: (url: string, redirectUrl: string) => Promise<string | undefined>
}

/** Apple's own button, which iOS requires; absent on other systems. */
export type SystemAppleButton =
  ComponentType<{ isSignUp: boolean; onPress: () => void; style: StyleProp<ViewStyle> }> | undefined
