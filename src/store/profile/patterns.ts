/** What the fields of a store's profile may hold. */

export const isMobile = (text: string) => /^(\+86|0086)?1[3-9]\d{9}$/.test(text)

/** Eleven digits in a row anywhere, or a landline with or without area code and extension. */
export const isContactPhone = (text: string) => /\d{11}|^(\d{3,4}-)?\d{7,8}(-\d{1,4})?$/.test(text)

export const isFax = (text: string) => /^(\d{3,4}-)?\d{7,8}$/.test(text)
export const isPostalCode = (text: string) => /^\d{6}$/.test(text)
export const isLicenceNumber = (text: string) => /^\d+(-\d+)?$/.test(text)

/** A number that the licence registry is asked about. */
export const isWholeLicenceNumber = (text: string) => text.length >= 9 && text.length <= 15 && isLicenceNumber(text)

// These two judge the number that is sent, so "12.0" is whole and "1.500" an amount.
export const isWholeNumber = (text: string) => /^\d+$/.test(String(Number(text)))
export const isAmount = (text: string) => /^\d+(\.\d{1,2})?$/.test(String(Number(text)))

/** In lower case. Each label of the domain ends where it has to: with a choice, thirty characters can freeze the page. */
export const isEmail = (text: string) =>
  /^[a-z0-9]([a-z0-9._\\-]*[a-z0-9])?@([a-z0-9][a-z0-9-]*[a-z0-9][^a-z0-9-])*[a-z0-9][a-z0-9-]*[a-z0-9].[a-z0-9]+$/.test(
    text,
  )
