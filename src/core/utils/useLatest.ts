import { useLayoutEffect, useRef } from 'react'

/** Holds the value of the last render, for a callback that must not change along with it. */
export function useLatest<Value>(value: Value) {
  const latest = useRef(value)
  useLayoutEffect(() => {
    latest.current = value
  })
  return latest
}
