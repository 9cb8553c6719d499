import { type ComponentType, useEffect, useState } from 'react'

import { loadCode } from '@/core/utils/loadCode'

/** A component that stays out of the first script, and renders nothing until its code is there. */
export function lazyPart<Name extends string>(
  importPart: () => Promise<{ [N in Name]: ComponentType }>,
  name: Name,
) {
  return function LazyPart() {
    const [{ Part }, setLoaded] = useState<{ Part?: ComponentType }>({})
    useEffect(() => loadCode(importPart, (code) => setLoaded({ Part: code[name] })), [])
    return Part && <Part />
  }
}
