/** A count as a whole number with "," between groups of three digits, in every language. */
export const toNumber = (count: number) => count.toFixed(0).replace(/\B(?=(\d{3})+$)/g, ',')
