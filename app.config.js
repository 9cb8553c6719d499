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
  return { ...(host ? withAppLinks(config, host) : config), scheme }
}
