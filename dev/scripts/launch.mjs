// Runs before anything is installed, so it is plain JavaScript on Node's own modules.
import { spawn, spawnSync } from 'node:child_process'
import fs from 'node:fs'
import path from 'node:path'
import { fileURLToPath } from 'node:url'

process.chdir(path.join(path.dirname(fileURLToPath(import.meta.url)), '../..'))

function fail(sentence) {
  console.error(sentence)
  process.exit(1)
}

/** This Node.js or, if it is too old, a newer one, which npm fetches the first time. */
function findNode() {
  const needed = JSON.parse(fs.readFileSync('package.json', 'utf8')).engines.node.replace('>=', '')
  const present = process.versions.node
  if (present.localeCompare(needed, 'en', { numeric: true }) >= 0) return process.execPath
  const { status, stdout } = spawnSync(
    'npm exec --yes --prefer-offline --package=node@24 -- node -p process.execPath',
    { shell: true, encoding: 'utf8', stdio: ['ignore', 'pipe', 'inherit'] },
  )
  if (status !== 0) {
    fail(`Tavora needs Node.js ${needed} or newer, and this is ${present}: get it from nodejs.org.`)
  }
  return stdout.trim()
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

const [name, ...args] = process.argv.slice(2)
const child = spawn(node, ['--import', 'tsx', `dev/scripts/${name}.ts`, ...args], {
  stdio: 'inherit',
})
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal))
child.on('exit', (code) => process.exit(code === null ? 1 : code))
