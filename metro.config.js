const { createHash } = require('node:crypto')
const fs = require('node:fs')
const path = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')
const { checkPlatformPairs } = require('./dev/bundler/checkPlatformPairs')
const { withSharedChunks } = require('./dev/bundler/withSharedChunks')

const inModules = (name) => path.join('node_modules', name)

const listFiles = (folder) =>
  fs
    .readdirSync(path.join(__dirname, folder), { recursive: true })
    .map((file) => path.join(__dirname, folder, file))

checkPlatformPairs(path.join(__dirname, 'src'))

const config = getDefaultConfig(__dirname)

// Settings are inlined into the code, but Metro's cache does not notice when they change.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
config.cacheVersion = createHash('sha1').update(JSON.stringify(settings.sort())).digest('hex')

config.resolver.blockList = [config.resolver.blockList, /[\\/]\.cache[\\/]/].flat()

// On phones a library's module runs once something of it is used, which shortens the start. React
// Native's own configuration does the same for all modules, so libraries are used to it. In the code
// that renders, each use of an import would pay for that, so its imports run at once.
const renderingCode = ['src', ...['react-native', 'react-redux', '@reduxjs'].map(inModules)]
const blockList = Object.fromEntries(renderingCode.flatMap(listFiles).map((file) => [file, true]))
const { getTransformOptions } = config.transformer
config.transformer.getTransformOptions = async (entries, options, getDependencies) => {
  const { transform } = await getTransformOptions(entries, options, getDependencies)
  const inlineRequires = options.platform !== 'web' && { blockList }
  return { transform: { ...transform, inlineRequires } }
}

/** Modules that are replaced in a web build. */
const replacements = {
  // The gallery and the benchmark's pages are built like the app, from an entry of their own.
  [path.join(__dirname, 'index.ts')]: process.env.TAVORA_ENTRY,
  // It imports all of react-native for one name, which puts every control into the first script.
  [path.join(
    __dirname,
    'node_modules/@react-navigation/stack/lib/module/views/InteractionManager.js',
  )]: 'dev/bundler/InteractionManager.js',
  // It measures whether a new screen fills the page and then sets a style for the whole document, so
  // that the browser lays out everything twice.
  [path.join(
    __dirname,
    'node_modules/@react-navigation/stack/lib/module/views/Stack/CardContent.js',
  )]: 'dev/bundler/CardContent.tsx',
}

const APP_ENTRY = path.join(__dirname, 'src/app/appEntry.ts')
const LAZY_COLOR = path.join(__dirname, 'dev/bundler/lazyColor.js')

config.resolver.resolveRequest = (context, name, platform) => {
  // The package's index would bring along all that later screens import from it.
  if (platform === 'web' && name === 'expo' && context.originModulePath === APP_ENTRY) {
    return { type: 'sourceFile', filePath: path.join(__dirname, 'dev/bundler/expoEntry.js') }
  }
  if (platform !== 'web' && name === 'color' && context.originModulePath !== LAZY_COLOR) {
    return { type: 'sourceFile', filePath: LAZY_COLOR }
  }
  const found = context.resolveRequest(context, name, platform)
  const replacement = platform === 'web' && replacements[found.filePath]
  return replacement ? { ...found, filePath: path.join(__dirname, replacement) } : found
}

module.exports = withSharedChunks(config)
