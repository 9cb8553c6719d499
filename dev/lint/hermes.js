const MISSING =
  /^(Array\.toSorted|ReadonlyArray\.toSorted|(Object|Map)Constructor\.groupBy|ArrayConstructor\.fromAsync|Iterator(Object|Constructor)\..+)$/
const NAMES = new Set(
  'toSorted groupBy fromAsync from map filter take drop flatMap reduce toArray forEach some every find'.split(
    ' ',
  ),
)

/** Forbids what the types allow and Hermes lacks. Only types tell an iterator's `map` from an array's. */
const hermes = {
  meta: {
    type: 'problem',
    messages: {
      missing:
        'Hermes has no {{name}}, so this would crash on phones. Spread into an array first, or write a loop.',
    },
  },
  create(context) {
    const { getSymbolAtLocation } = context.sourceCode.parserServices
    return {
      MemberExpression({ property }) {
        if (!NAMES.has(property.name)) return
        const name = getSymbolAtLocation(property)
          ?.declarations?.map(({ parent }) => `${parent.name?.text}.${property.name}`)
          .find((member) => MISSING.test(member))
        if (name) context.report({ node: property, messageId: 'missing', data: { name } })
      },
    }
  },
}

module.exports = { hermes }
