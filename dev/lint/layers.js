const path = require('node:path')

const ROOT = path.resolve(__dirname, '../..')

// Both lists run from the bottom up, as in docs/architecture.md.
const FEATURES = [
  'bible',
  'session',
  'sharing',
  'decision',
  'downloads',
  'annotations',
  'player',
  'films',
  'catalogue',
  'reader',
  'playlists',
  'plans',
  'planReader',
  'search',
  'myBible',
  'myDownloads',
  'library',
  'discover',
  'account',
]

const LAYERS = [
  'src/resources',
  'src/config',
  'src/platform',
  'src/core',
  'src/i18n',
  'src/theme',
  'src/services',
  'src/store/shared',
  'src/components',
  ...FEATURES.map((feature) => `src/features/${feature}`),
  'src/store',
  'src/navigation',
  'src/app',
  'dev',
]

const fromRoot = (file) => path.relative(ROOT, file).replaceAll(path.sep, '/')
const layerOf = (file) => LAYERS.find((layer) => new RegExp(`^${layer}($|[/.])`).test(file))
const featureOf = (file) => /^src\/features\/([^/]+)/.exec(file)?.[1]

function resolve(source, importer) {
  if (source.startsWith('.')) return path.posix.join(path.posix.dirname(importer), source)
  if (source.startsWith('@/')) return `src/${source.slice(2)}`
  if (source.startsWith('@dev/')) return source.slice(1)
  return undefined
}

const isTypeOnly = (node) => (node.importKind ?? node.exportKind) === 'type'

function hasOnlyTypes(node) {
  return isTypeOnly(node) || (node.specifiers?.length > 0 && node.specifiers.every(isTypeOnly))
}

const layers = {
  meta: {
    type: 'problem',
    messages: {
      upwards:
        '{{layer}} may not import {{target}}, which is above it (docs/architecture.md). Move the code down, dispatch an action that the upper slice handles, or wire the two in src/app.',
      unlisted:
        'Give the feature {{feature}} its place in dev/lint/layers.js and docs/architecture.md.',
      screens:
        "Reach another feature's screen by its route, so that each screen is loaded on its own. Move a part that both need out of screens/.",
    },
  },
  create(context) {
    const file = fromRoot(context.filename)
    const layer = layerOf(file)

    function check(node) {
      const source = node.source?.value
      const imported = typeof source === 'string' && !hasOnlyTypes(node) && resolve(source, file)
      if (!layer || !imported) return

      const target = layerOf(imported)
      const isForeign = featureOf(file) && featureOf(file) !== featureOf(imported)
      if (LAYERS.indexOf(target) > LAYERS.indexOf(layer)) {
        context.report({ node: node.source, messageId: 'upwards', data: { layer, target } })
      } else if (isForeign && /^src\/features\/[^/]+\/screens\//.test(imported)) {
        context.report({ node: node.source, messageId: 'screens' })
      }
    }

    return {
      Program(node) {
        const feature = featureOf(file)
        if (feature && !layer) context.report({ node, messageId: 'unlisted', data: { feature } })
      },
      ImportDeclaration: check,
      ImportExpression: check,
      ExportAllDeclaration: check,
      ExportNamedDeclaration: check,
    }
  },
}

module.exports = { layers }
