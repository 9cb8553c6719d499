/** Adds `code` in front of a line of Expo's native template, once. */
exports.insertBefore = function insertBefore(source, line, code) {
  if (source.includes(code)) return source
  if (!source.includes(line)) {
    throw new Error(
      `Expo's native template no longer has the line "${line.trim()}". Find where this code now belongs, and change the plugin that adds it:\n${code}`,
    )
  }
  return source.replace(line, () => `${code}${line}`)
}
