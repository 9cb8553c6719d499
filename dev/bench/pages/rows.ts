export const ROW_COUNT = 2000

export const rowTitle = (index: number) => `Language ${index + 1}`

export const rows = Array.from({ length: ROW_COUNT }, (_, index) => ({
  id: String(index),
  title: rowTitle(index),
  description: `${(index % 9) + 2} versions`,
}))
