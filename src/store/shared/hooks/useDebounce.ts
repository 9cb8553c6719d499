import { useEffect, useState } from 'react'

/** Follows the value once it has stayed unchanged for the delay. */
export function useDebounce<Value>(value: Value, delay = 300) {
  const [settled, setSettled] = useState(() => value)
  useEffect(() => {
    const timer = setTimeout(() => setSettled(() => value), delay)
    return () => clearTimeout(timer)
  }, [value, delay])
  return settled
}
