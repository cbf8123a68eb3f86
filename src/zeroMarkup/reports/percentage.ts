/** What stays of a typed percentage: a number up to 100, or nothing. */
export const typedPercentage = (typed: string) =>
  /^\d+\.?\d*%?$/.test(typed) && Number.parseFloat(typed) <= 100 ? typed : ''

export const sentPercentage = (typed: string) => typed.split('%')[0] || 0
