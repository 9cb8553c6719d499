/** The fields that a response has. One that it leaves out must not erase the stored value. */
export function givenFields<Fields extends object>(fields: Fields) {
  // A loop, since a long plan comes through here thousands of times in one frame.
  const given = {} as Fields
  for (const name in fields) if (fields[name] !== undefined) given[name] = fields[name]
  return given
}
