/** Small shared groups are packed up to this many characters, to save requests. */
const PACK_SIZE = 40_000

/**
 * Sorts modules into those of the first script and chunks that are loaded later, each module into
 * one place. `chunksByTarget` tells, by index, which chunks an `import()` of a module needs.
 *
 * @param {string} entry
 * @param {{ imports(file: string): string[], lazyImports(file: string): string[], size(file: string): number }} graph
 * @returns {{ first: string[], chunks: string[][], chunksByTarget: Map<string, number[]> }}
 */
function planChunks(entry, { imports, lazyImports, size }) {
  const reach = (root) => {
    const files = new Set([root])
    for (const file of files) imports(file).forEach((next) => files.add(next))
    return [...files]
  }

  const first = new Set(reach(entry))
  const targets = new Set([...first].flatMap(lazyImports))
  const users = new Map()
  for (const target of targets) {
    for (const file of reach(target).filter((file) => !first.has(file))) {
      users.set(file, [...(users.get(file) ?? []), target])
      lazyImports(file).forEach((next) => targets.add(next))
    }
  }

  const groups = new Map()
  for (const [file, its] of users) {
    const key = its.join('\n')
    const group = groups.get(key) ?? { users: its, files: [], size: 0 }
    group.files.push(file)
    group.size += size(file)
    groups.set(key, group)
  }

  const chunks = packSmallGroups([...groups.values()])
  const neededBy = (target) =>
    chunks.flatMap((chunk, index) => (chunk.users.includes(target) ? [index] : []))
  return {
    first: [...first],
    chunks: chunks.map(({ files }) => files),
    chunksByTarget: new Map([...targets].map((target) => [target, neededBy(target)])),
  }
}

function packSmallGroups(groups) {
  const isSmallShared = (group) => group.users.length > 1 && group.size < PACK_SIZE
  const packs = []
  for (const group of groups.filter(isSmallShared)) {
    const pack = packs.find(
      ({ users, size }) =>
        size + group.size <= PACK_SIZE && users.some((user) => group.users.includes(user)),
    )
    if (pack) {
      pack.users = [...pack.users, ...group.users]
      pack.files.push(...group.files)
      pack.size += group.size
    } else {
      packs.push({ ...group, files: [...group.files] })
    }
  }
  return [...groups.filter((group) => !isSmallShared(group)), ...packs]
}

module.exports = { planChunks }
