/** Replaces `part` of somebody else's source, unless that has been done before. */
exports.replaceOnce = function replaceOnce(source, part, replacement) {
  if (source.includes(replacement)) return source
  if (!source.includes(part)) {
    throw new Error(
      `A package's source no longer has:\n${part}\nFind where the following now belongs, and change the file in plugins/ that adds it:\n${replacement}`,
    )
  }
  return source.replace(part, () => replacement)
}

exports.insertBefore = (source, line, code) => exports.replaceOnce(source, line, `${code}${line}`)
