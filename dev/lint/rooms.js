const path = require('node:path')

const ROOT = path.resolve(__dirname, '../..')

/** From the ground up, as in docs/architecture.md. */
const ROOMS = [
  'src/resources',
  'src/config',
  'src/platform',
  'src/core',
  'src/i18n',
  'src/theme',
  'src/services',
  'src/store/shared',
  'src/components',
  'src/features',
  'src/store',
  'src/navigation',
  'src/app',
  'dev',
]

const fromRoot = (file) => path.relative(ROOT, file).replaceAll(path.sep, '/')
const roomOf = (file) => ROOMS.find((room) => new RegExp(`^${room}($|[/.])`).test(file))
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

const rooms = {
  meta: {
    type: 'problem',
    messages: {
      upwards:
        '{{room}} may not import {{target}}, which stands on it (docs/architecture.md). Move the code down, hand it in as an argument, or use `import type`.',
      screens:
        "Reach another feature's screen by its route, so that each screen is loaded on its own. Move a part that both need out of screens/.",
    },
  },
  create(context) {
    const file = fromRoot(context.filename)
    const room = roomOf(file)

    function check(node) {
      const source = node.source?.value
      const imported = typeof source === 'string' && !hasOnlyTypes(node) && resolve(source, file)
      if (!room || !imported) return

      const target = roomOf(imported)
      const isForeign = featureOf(file) && featureOf(file) !== featureOf(imported)
      if (ROOMS.indexOf(target) > ROOMS.indexOf(room)) {
        context.report({ node: node.source, messageId: 'upwards', data: { room, target } })
      } else if (isForeign && /^src\/features\/[^/]+\/screens\//.test(imported)) {
        context.report({ node: node.source, messageId: 'screens' })
      }
    }

    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportAllDeclaration: check,
      ExportNamedDeclaration: check,
    }
  },
}

module.exports = { rooms }
