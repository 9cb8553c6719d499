import { config } from '@/config'

import { appendApiKeyAndVersion, getAudioPath } from './mediaUtils'

const { origin } = new URL(config.platformUrl)
const key = `key=${config.platformKey}`

it.each([
  ['/item-hls', `/item-hls?${key}&v=4`],
  ['/a.mp4?rev=4&sign=a%20b,c#t=1', `/a.mp4?rev=4&sign=a%20b,c&${key}&v=4#t=1`],
  [`/a?v=4&${key}`, `/a?v=4&${key}`],
])('adds what %s lacks', (path, expected) =>
  expect(appendApiKeyAndVersion(origin + path)).toBe(origin + expected),
)

it('adds the key on any host over HTTPS, but to a URL from a link only on known hosts', () => {
  const url = 'https://films.example.org/a.mp4'
  const withKey = `${url}?${key}&v=4`
  expect(appendApiKeyAndVersion(url)).toBe(withKey)
  expect(appendApiKeyAndVersion('http://films.example.org/a.mp4')).not.toContain(key)
  expect(appendApiKeyAndVersion(url, { isFromLink: true })).toBe(url)
  jest.replaceProperty(config, 'platformMediaHosts', ['films.example.org'])
  expect(appendApiKeyAndVersion(url, { isFromLink: true })).toBe(withKey)
})

it.each([
  `https://example.org/a.mp4?from=${origin}`,
  `${origin}@example.org/a.mp4`,
  'file:///a.mp3',
  '',
])('keeps the key from "%s"', (url) =>
  expect(appendApiKeyAndVersion(url, { isFromLink: true })).toBe(url),
)

it('plays the preferred kind of audio, else the one that exists', () => {
  const [drama, plain, none] = [{ path: 'drama' }, { path: 'plain' }, { path: '' }]
  expect(getAudioPath(drama, plain, true)).toBe(drama)
  expect(getAudioPath(drama, plain, false)).toBe(plain)
  expect(getAudioPath(drama, none, false)).toBe(drama)
  expect(getAudioPath(undefined, none, true)).toBeUndefined()
})
