/** A mobile number: eleven digits, the first of them 1. */
export const isPhone = (text: string) => /^1\d{10}$/.test(text)
