// What `import()` becomes in a bundle. `__chunks` exists only where withSharedChunks split the
// bundle.
const expoImport = require('expo/internal/async-require-module')

function importChunks(id, paths, name) {
  const manifest = globalThis.__chunks
  if (!manifest) return expoImport(id, paths, name)
  const loads = manifest.needs[id].map((index) =>
    globalThis.__loadBundleAsync(manifest.urls[index]),
  )
  return Promise.all(loads).then(() => expoImport(id, null, name))
}

module.exports = Object.assign(importChunks, expoImport)
