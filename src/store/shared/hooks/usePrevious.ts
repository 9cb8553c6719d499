import { useEffect, useRef } from 'react'

/** The value of the previous drawing; at the first, the value itself. */
export function usePrevious<Value>(value: Value) {
  const previous = useRef(value)
  useEffect(() => {
    previous.current = value
  })
  return previous.current
}
