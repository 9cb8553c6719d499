/** Drops undefined fields: one that a response leaves out must not erase the stored value. */
export function givenFields<Fields extends object>(fields: Fields) {
  // `Object.fromEntries` is slower, and a long plan calls this thousands of times in one frame.
  const given = {} as Fields
  for (const name in fields) if (fields[name] !== undefined) given[name] = fields[name]
  return given
}
