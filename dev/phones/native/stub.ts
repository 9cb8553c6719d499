// Not an arrow function: it also stands in for native classes, which libraries extend.
export function noop() {}

/** Probing for these must find nothing, or the object would pass for a promise or an ES module. */
const PROBES = ['then', '__esModule', '$$typeof']

function defaultMethod(name: string) {
  if (name === 'getConstants') return () => ({})
  return name.endsWith('Async') ? () => Promise.resolve() : noop
}

/** A native module with these members. Every other method exists too, and does nothing. */
export function stub<T extends object>(
  members: T,
  method: (name: string) => unknown = defaultMethod,
) {
  return new Proxy(members, {
    get: (target, name) =>
      name in target || typeof name !== 'string' || PROBES.includes(name)
        ? (Reflect.get(target, name) as unknown)
        : method(name),
  })
}
