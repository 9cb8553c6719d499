import fs from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { checkPlatformPairs } from './checkPlatformPairs'

test('a platform pair with two extensions is refused', () => {
  const root = fs.mkdtempSync(path.join(os.tmpdir(), 'pairs-'))
  const file = (name: string) => path.join(root, 'text', name)
  fs.mkdirSync(file(''))
  for (const name of ['Text.ts', 'Text.native.tsx']) fs.writeFileSync(file(name), '')
  expect(() => checkPlatformPairs(root)).toThrow('must have the same extension')

  fs.renameSync(file('Text.ts'), file('Text.tsx'))
  expect(() => checkPlatformPairs(root)).not.toThrow()
  fs.rmSync(root, { recursive: true })
})
