import { spawn } from 'node:child_process'
import path from 'node:path'

export const ROOT = path.resolve(__dirname, '../..')

const TOOLS = {
  eslint: 'eslint/bin/eslint.js',
  expo: 'expo/bin/cli',
  jest: 'jest/bin/jest.js',
  playwright: '@playwright/test/cli.js',
  prettier: 'prettier/bin/prettier.cjs',
  tsc: 'typescript/bin/tsc',
}

interface RunOptions {
  env?: Record<string, string | undefined>
  /** Lets the tool inherit the terminal instead of capturing its output. */
  live?: boolean
}

export interface RunResult {
  ok: boolean
  output: string
}

/** Runs one of the project's tools with this Node.js; it ends when this process does. */
export function run(tool: keyof typeof TOOLS, args: string[], { env, live }: RunOptions = {}) {
  const child = spawn(process.execPath, [path.join(ROOT, 'node_modules', TOOLS[tool]), ...args], {
    cwd: ROOT,
    env: { ...process.env, EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1', ...env },
    stdio: live ? 'inherit' : ['ignore', 'pipe', 'pipe'],
  })
  const stop = () => child.kill()
  process.once('exit', stop)

  let output = ''
  for (const stream of [child.stdout, child.stderr]) {
    stream?.setEncoding('utf8').on('data', (text: string) => (output += text))
  }
  return new Promise<RunResult>((resolve, reject) => {
    child.on('error', reject).on('close', (code) => {
      process.off('exit', stop)
      resolve({ ok: code === 0, output })
    })
  })
}

export const messageOf = (error: unknown) =>
  error instanceof Error ? error.message : String(error)

/** Runs a command's body. A thrown error is printed as a plain message, without a stack. */
export function command(body: (args: string[]) => Promise<void>) {
  for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, () => process.exit(130))
  body(process.argv.slice(2)).catch((error: unknown) => {
    console.error(messageOf(error))
    process.exit(1)
  })
}
