/** What a scanned code is: a barcode, or the address of a traceability record. */

/** Drops what stands before the last web address in a text, such as the words of a label. */
export const cutToAddress = (text: string): string => /.+(https?:\/\/.*)$/is.exec(text)?.[1] ?? text

export const isAddress = (text: string): boolean => /^(https?|ftps?):\/\//i.test(text)

/** A traceability code is a bare address: the code as read and its text are the same. */
export const isTraceAddress = (code: string, text: string): boolean => isAddress(text) && code === text
