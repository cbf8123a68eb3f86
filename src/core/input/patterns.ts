/** The shapes of typed texts that several areas ask for. */

/** A mobile number: eleven digits, the first of them 1. */
export const isPhone = (text: string) => /^1\d{10}$/.test(text)

/** Eleven digits, or a fixed line with or without its area code and extension. */
export const isTelephone = (text: string) => /^(\d{11}|(\d{3,4}-)?\d{7,8}(-\d{1,4})?)$/.test(text)

/** A number as it is copied from a contact or a chat, "+86 139 0000 0001", without what only groups its digits. */
export const withoutGroups = (text: string) => text.replace(/\s/g, '').replace(/^\+86/, '')

/**
 * An identity number or a credit code, as it is sent: people and firms are told apart by it, so it must not differ by a
 * blank, or by a small letter.
 */
export const registeredNumber = (typed: string) => typed.trim().toUpperCase()

/** The number of an identity card, old or new. Its check digit is not tried. */
export const isIdNumber = (text: string) => /^(\d{15}|\d{17}[\dX])$/.test(registeredNumber(text))

/** 1, 2, 3 and so on. */
export const isCounting = (text: string) => /^[1-9]\d*$/.test(text)

/** No sign, no leading zero, and two decimals at most. */
export const isPlainAmount = (text: string) => /^(0|[1-9]\d*)(\.\d{1,2})?$/.test(text)
