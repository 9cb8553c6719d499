import { render } from '@testing-library/react-native'
import { useEffect, useEffectEvent } from 'react'

import { memo } from './memo'

test('an effect event sees the latest props', () => {
  const seen: number[] = []
  const Day = memo(function Day({ day }: { day: number }) {
    const report = useEffectEvent(() => seen.push(day))
    useEffect(() => void report(), [day])
    return null
  })

  render(<Day day={1} />).rerender(<Day day={30} />)

  expect(seen).toEqual([1, 30])
})
