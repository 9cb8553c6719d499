// The bundler inlines these values, and only finds variables that are written out in full.
const local = process.env.EXPO_PUBLIC_LOCAL_SERVICES_URL ?? 'http://127.0.0.1:4010'
const outside = process.env.EXPO_PUBLIC_OUTSIDE_URL ?? `${local}/outside`
const signIn = `${outside}/sign-in`
const signedIn = 'tavora://signed-in'
const platformUrl = process.env.EXPO_PUBLIC_PLATFORM_URL ?? `${local}/hlx/api`

/** The settings of the build. Without an environment they point to the local services. */
export const config = {
  /** The content platform: Bibles, texts, audio, films. */
  platformUrl,
  platformKey: process.env.EXPO_PUBLIC_PLATFORM_KEY ?? '00000000-0000-4000-8000-00000000000a',
  /** Where the platform's films lie, if not on its own host. A shared clip gets the key only there. */
  platformMediaHosts: (process.env.EXPO_PUBLIC_PLATFORM_MEDIA_HOSTS ?? '')
    .split(',')
    .filter(Boolean),

  /** The society's app service: accounts, annotations, playlists, plans. */
  appServiceUrl: process.env.EXPO_PUBLIC_APP_SERVICE_URL ?? `${local}/society/api`,
  appServiceKey: process.env.EXPO_PUBLIC_APP_SERVICE_KEY ?? '00000000-0000-4000-8000-00000000000b',

  /** The base URL of links, analytics, chat, push and sign-in. */
  outsideUrl: outside,
  ipAddressServiceUrl: process.env.EXPO_PUBLIC_IP_ADDRESS_SERVICE_URL ?? `${outside}/ip`,

  /** Where the app is rated; without an id for the phone's store, on the web page. */
  appleAppId: process.env.EXPO_PUBLIC_APPLE_APP_ID ?? '',
  googlePackageName: process.env.EXPO_PUBLIC_GOOGLE_PACKAGE_NAME ?? '',
  storePageUrl: process.env.EXPO_PUBLIC_STORE_PAGE_URL ?? `${outside}/site/store`,

  /**
   * The OpenID issuers. Google requires a client ID and a redirect URL of its own for iOS. The
   * redirect URLs are those of phones; app.config.js registers their schemes.
   */
  signIn: {
    google: {
      clientId: process.env.EXPO_PUBLIC_GOOGLE_CLIENT_ID ?? 'sample-client',
      redirectUrl: process.env.EXPO_PUBLIC_GOOGLE_REDIRECT_URL ?? signedIn,
      iosClientId: process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID,
      iosRedirectUrl: process.env.EXPO_PUBLIC_GOOGLE_IOS_REDIRECT_URL,
      authorizeUrl: process.env.EXPO_PUBLIC_GOOGLE_AUTHORIZE_URL ?? `${signIn}/google/authorize`,
      tokenUrl: process.env.EXPO_PUBLIC_GOOGLE_TOKEN_URL ?? `${signIn}/google/token`,
    },
    facebook: {
      clientId: process.env.EXPO_PUBLIC_FACEBOOK_CLIENT_ID ?? 'sample-client',
      redirectUrl: process.env.EXPO_PUBLIC_FACEBOOK_REDIRECT_URL ?? signedIn,
      authorizeUrl:
        process.env.EXPO_PUBLIC_FACEBOOK_AUTHORIZE_URL ?? `${signIn}/facebook/authorize`,
      tokenUrl: process.env.EXPO_PUBLIC_FACEBOOK_TOKEN_URL ?? `${signIn}/facebook/token`,
      profileUrl: process.env.EXPO_PUBLIC_FACEBOOK_PROFILE_URL ?? `${signIn}/facebook/me`,
    },
  },

  /** The society's web pages. */
  homePageUrl: process.env.EXPO_PUBLIC_HOME_PAGE_URL ?? `${outside}/site`,
  aboutPageUrl: process.env.EXPO_PUBLIC_ABOUT_PAGE_URL ?? `${outside}/site/about`,
  privacyPolicyUrl: process.env.EXPO_PUBLIC_PRIVACY_POLICY_URL ?? `${outside}/site/privacy-policy`,
  termsOfUseUrl: process.env.EXPO_PUBLIC_TERMS_OF_USE_URL ?? `${outside}/site/terms-of-use`,
  becomeAChristianUrl:
    process.env.EXPO_PUBLIC_BECOME_A_CHRISTIAN_URL ?? `${outside}/site/become-a-christian`,
  donateUrl: process.env.EXPO_PUBLIC_DONATE_URL ?? `${outside}/site/donate`,

  /** The video host's embedded player, for the witnessing courses. */
  videoPlayerUrl: process.env.EXPO_PUBLIC_VIDEO_PLAYER_URL ?? `${outside}/player`,

  gospelFilmsUrl: process.env.EXPO_PUBLIC_GOSPEL_FILMS_URL ?? `${outside}/site/gospel-films`,
  jesusFilmUrl: process.env.EXPO_PUBLIC_JESUS_FILM_URL ?? `${outside}/site/jesus-film`,
  jesusFilmCopyright:
    process.env.EXPO_PUBLIC_JESUS_FILM_COPYRIGHT ??
    'Copyright © 1995-2013 Sample Film Project\nA ministry of the Sample Society\nAll rights reserved',
}
