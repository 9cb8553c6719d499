// Runs a script of the project, after getting what it needs: a newer Node.js, and the packages.
// Nothing is installed yet, so this is plain JavaScript on Node's own modules.
import { spawn, spawnSync } from 'node:child_process'
import fs from 'node:fs'
import path from 'node:path'
import { fileURLToPath } from 'node:url'

process.chdir(path.join(path.dirname(fileURLToPath(import.meta.url)), '../..'))

function fail(sentence) {
  console.error(sentence)
  process.exit(1)
}

/** This Node.js or, if it is too old, a newer one, which npm fetches the first time and keeps. */
function findNode() {
  const needed = JSON.parse(fs.readFileSync('package.json', 'utf8')).engines.node.replace('>=', '')
  const present = process.versions.node
  if (present.localeCompare(needed, 'en', { numeric: true }) >= 0) return process.execPath

  console.log(`Tavora needs a newer Node.js than ${present}: npm provides version 24.`)
  const { status, stdout } = spawnSync(
    'npm exec --yes --prefer-offline --fetch-retries=1 --fetch-retry-mintimeout=1000 --package=node@24 -- node -p process.execPath',
    { shell: true, encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] },
  )
  // If npm is set to ignore install scripts, it runs the old one.
  const found = stdout.trim()
  if (status !== 0 || found === process.execPath) {
    fail(`npm could not fetch it. Connect to the internet, or install Node.js ${needed} or newer.`)
  }
  return found
}

function installIfNeeded() {
  if (isInstalled()) return
  console.log('Installing packages…')
  const { status } = spawnSync('npm ci --no-audit --no-fund --include=dev --loglevel=error', {
    shell: true,
    stdio: 'inherit',
  })
  if (status !== 0) fail('The packages could not be installed: mend what npm says and try again.')
}

/** npm records what it has installed in a lock file of its own. */
function isInstalled() {
  const read = (file) => JSON.parse(fs.readFileSync(file, 'utf8')).packages
  if (!fs.existsSync('node_modules/.package-lock.json')) return false
  const installed = read('node_modules/.package-lock.json')
  return Object.entries(read('package-lock.json')).every(
    ([name, { version, optional }]) =>
      !name || optional || (name in installed && installed[name].version === version),
  )
}

const node = findNode()
process.env.PATH = `${path.dirname(node)}${path.delimiter}${process.env.PATH}`
installIfNeeded()

const child = spawn(node, ['--import', 'tsx', ...process.argv.slice(2)], { stdio: 'inherit' })
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal))
child.on('exit', (code) => process.exit(code === null ? 1 : code))
