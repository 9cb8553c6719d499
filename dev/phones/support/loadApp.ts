import fs from 'node:fs'
import vm from 'node:vm'
import { buildPhone, type PhoneSystem } from '@dev/bundler/buildPhone'

/** A phone's release bundle, built if a source has changed, and compiled once for all its starts. */
export async function loadApp(os: PhoneSystem) {
  const { bundle } = await buildPhone(os)
  return new vm.Script(fs.readFileSync(bundle, 'utf8'), { filename: bundle })
}
