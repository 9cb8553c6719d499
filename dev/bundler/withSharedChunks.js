const { createHash } = require('node:crypto')
const path = require('node:path')
const { planChunks } = require('./planChunks')

const codeOf = (module) => module.output.find(({ type }) => type.startsWith('js/')).data.code
const linksOf = (module) => [...module.dependencies.values()]
const isLazy = (link) => Boolean(link.data.data.asyncType)

/**
 * Expo puts every module shared by two lazy files into one script that the page loads up front, so
 * the first screen would wait for most of the app. This splits the exported web bundle again:
 * shared modules get their own chunks, fetched by the `import()` that needs them.
 */
function withSharedChunks(config) {
  const serialize = config.serializer.customSerializer

  async function serializeInChunks(entry, preModules, graph, options) {
    const { splitChunks, includeSourceMaps } = options.serializerOptions ?? {}
    // Source maps only match Expo's own splitting.
    if (options.dev || !splitChunks || includeSourceMaps) {
      return serialize(entry, preModules, graph, options)
    }

    // This also tree-shakes the graph and leaves each module's final code in it.
    const output = await serialize(entry, preModules, graph, {
      ...options,
      serializerOptions: { ...options.serializerOptions, splitChunks: false },
    })
    const whole = output.artifacts.find(({ type }) => type === 'js')
    const others = output.artifacts.filter((artifact) => artifact !== whole)
    return { ...output, artifacts: [...cutBundle(whole, entry, graph, options), ...others] }
  }

  // Expo recognises its own serializer by these properties, and would otherwise call this one
  // again.
  config.serializer.customSerializer = Object.assign(serializeInChunks, serialize)
  config.transformer.asyncRequireModulePath = './dev/bundler/importChunks.js'
  return config
}

function cutBundle(whole, entry, graph, options) {
  const modules = graph.dependencies
  const idOf = (file) => options.createModuleId(file, { platform: 'web', environment: 'client' })
  const targets = (file, lazy) =>
    linksOf(modules.get(file))
      .filter((link) => isLazy(link) === lazy && modules.has(link.absolutePath))
      .map((link) => link.absolutePath)

  const { first, chunks, chunksByTarget } = planChunks(entry, {
    imports: (file) => targets(file, false),
    lazyImports: (file) => targets(file, true),
    size: (file) => codeOf(modules.get(file)).length,
  })

  const define = (file) => {
    const code = codeOf(modules.get(file))
    const ids = linksOf(modules.get(file)).map(({ absolutePath }) =>
      absolutePath ? idOf(absolutePath) : null,
    )
    return `${code.slice(0, code.lastIndexOf(')'))},${idOf(file)},${JSON.stringify(ids)});`
  }
  const script = (name, source, isAsync) => {
    const hash = createHash('sha1').update(source).digest('hex').slice(0, 12)
    const filename = `${path.posix.dirname(whole.filename)}/${path.parse(name).name}-${hash}.js`
    return { ...whole, filename, source, metadata: { ...whole.metadata, isAsync } }
  }

  const lazyScripts = chunks.map((files) => script(files[0], files.map(define).join('\n'), true))
  const manifest = {
    urls: lazyScripts.map(({ filename }) => `/${filename}`),
    needs: Object.fromEntries([...chunksByTarget].map(([file, needs]) => [idOf(file), needs])),
  }
  // Metro's runtime comes before the modules, and the calls that start the app after them.
  const runtime = whole.source.slice(0, whole.source.indexOf('\n__d('))
  const start = whole.source.slice(whole.source.search(/\n__r\(\d+\);/))
  const source = [runtime, `globalThis.__chunks=${JSON.stringify(manifest)};`, ...first.map(define)]
  const scripts = [script('index', source.join('\n') + start, false), ...lazyScripts]
  if (!process.env.TAVORA_WEIGHTS) return scripts

  // For the benchmark, which reports the largest modules in the first script.
  const weights = first.map((file) => [
    path.relative(options.projectRoot, file),
    define(file).length,
  ])
  const report = JSON.stringify(Object.fromEntries(weights))
  return [
    ...scripts,
    { ...whole, type: 'json', filename: 'weights.json', source: report, metadata: {} },
  ]
}

module.exports = { withSharedChunks }
