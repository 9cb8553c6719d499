import { createHash, randomFillSync } from 'node:crypto'
import type { Bridge } from '../bridge'

/** expo-web-browser's sign-in window, in which `person` is chosen, and the crypto that PKCE needs. */
export function fakeAuthSession(bridge: Bridge) {
  const session = { person: '', redirectUrl: '' }

  async function choosePerson(url: string) {
    const page = new URL(bridge.localUrl(url).replace('/authorize', '/choose'))
    page.searchParams.set('choice', session.person)
    const { headers } = await fetch(page, { redirect: 'manual' })
    return (session.redirectUrl = headers.get('location') ?? '')
  }

  bridge.addExpoModule('ExpoWebBrowser', {
    openAuthSessionAsync: async (url: string) => ({
      type: 'success',
      url: await choosePerson(url),
    }),
    // Android has only a browser tab, which returns to the app through a link.
    async openBrowserAsync(url: string) {
      if (url.includes('/authorize')) {
        choosePerson(url).then((back) => bridge.emit('url', { url: back }), bridge.fault)
      }
      return { type: 'opened' }
    },
  })
  bridge.addExpoModule('ExpoCrypto', {
    getRandomValues: (bytes: Uint8Array) => randomFillSync(bytes),
    digestStringAsync: async (_sha256: string, text: string) =>
      createHash('sha256').update(text).digest('base64'),
  })

  return session
}
