import type { GetTextPressProps } from './types'

export const getTextPressProps: GetTextPressProps = (handlers) => ({
  ...handlers,
  suppressHighlighting: true,
})
