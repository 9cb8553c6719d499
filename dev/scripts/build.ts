import { exportWeb } from '@dev/bundler/buildWeb'
import { command } from './run'

command(async () => {
  await exportWeb('app', 'dist', { shaken: true, ownSettings: true })
  console.log('The app for browsers is in dist/. Serve it from the root of a web host.')
})
