const fs = require('node:fs')

const PLATFORM_FILE = /^(.+)\.(?:native|android|ios|web)(\.[jt]sx?)$/
const EXTENSIONS = ['.ts', '.tsx', '.js', '.jsx']

/**
 * Metro tries every `.ts` name before any `.tsx` one, so it would give phones `x.ts` instead of
 * `x.native.tsx`. Jest and TypeScript would not notice.
 */
function checkPlatformPairs(folder) {
  const files = new Set(fs.readdirSync(folder, { recursive: true }))
  for (const file of files) {
    const [, name, own] = PLATFORM_FILE.exec(file) ?? []
    const other = name && EXTENSIONS.find((ending) => ending !== own && files.has(name + ending))
    if (other) throw new Error(`${name}${other} and ${file} must have the same extension.`)
  }
}

module.exports = { checkPlatformPairs }
