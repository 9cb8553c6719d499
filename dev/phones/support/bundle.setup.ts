import { buildPhone } from '@dev/bundler/buildPhone'
import { expect, test } from './test'

test('the bundle builds, without react-native-web', async ({ os }) => {
  const { sources } = await buildPhone(os)
  expect(sources.find((file) => file.includes('node_modules/react-native-web/'))).toBeUndefined()
})
