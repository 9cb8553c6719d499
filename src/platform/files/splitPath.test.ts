import { splitPath } from './splitPath'

it.each(['', '/', '../a', 'a/../../b', 'a/.', 'a/%2E%2e/b', 'a\\..\\b'])('rejects "%s"', (path) => {
  expect(() => splitPath(path)).toThrow()
})

it('accepts names that merely hold dots', () => {
  expect(splitPath('/a..b//audio.mp3')).toEqual({ folders: ['a..b'], name: 'audio.mp3' })
})
