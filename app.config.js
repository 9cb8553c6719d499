const { readdirSync } = require('node:fs')
const path = require('node:path')

/** With these, iOS already mirrors the first start on a phone in Arabic. Then the app decides. */
const languages = readdirSync(path.join(__dirname, 'src/i18n/locales')).map((file) =>
  path.parse(file).name.replace('_', '-'),
)

/** The schemes of the sign-in providers' redirect URLs (src/config.ts). */
function redirectSchemes() {
  return Object.entries(process.env)
    .filter(([name, url]) => /^EXPO_PUBLIC_\w+_REDIRECT_URL$/.test(name) && url)
    .map(([, url]) => new URL(url).protocol.slice(0, -1))
    .filter((scheme) => !/^https?$/.test(scheme))
}

/** Makes the short links of `host` open the installed app. */
function withAppLinks(config, host) {
  const intentFilter = {
    action: 'VIEW',
    autoVerify: true,
    category: ['BROWSABLE', 'DEFAULT'],
    data: [{ scheme: 'https', host, pathPrefix: '/l/' }],
  }
  return {
    ...config,
    android: { ...config.android, intentFilters: [intentFilter] },
    ios: { ...config.ios, associatedDomains: [`applinks:${host}`] },
  }
}

/** Adds to app.json what depends on the build's settings. */
module.exports = ({ config }) => {
  const host = process.env.EXPO_PUBLIC_LINK_HOST
  const scheme = [...new Set([config.scheme, ...redirectSchemes()])]
  const buildNumber = process.env.BUILD_NUMBER ?? '1'
  const android = { ...config.android, versionCode: Number(buildNumber) }
  const ios = { ...config.ios, buildNumber, infoPlist: { CFBundleLocalizations: languages } }
  // Without a root of its own, Expo takes src/app for a router's folder and says so at every start.
  const extra = { router: { root: 'none' } }
  const app = { ...config, scheme, android, ios, extra }
  return host ? withAppLinks(app, host) : app
}
