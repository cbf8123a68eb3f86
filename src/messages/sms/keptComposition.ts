/** A composition outlasts the trips to its pickers in `smsKeys`. */
import { smsKeys } from '../keys'
import type { Composition } from './composition'
import type { Selection } from './selection'

export const confirmedSelection = (): Selection => ({
  recipients: smsKeys.phoneMum.get() ?? [],
  isAll: smsKeys.isAll.get() ?? false,
})

/**
 * Expects `isTmp` to tell whether the kept template still holds. If it is not set, `mubanCon` is
 * ignored and the typed text in `zdymuban` is used.
 */
export function keptComposition(): Composition {
  const template = smsKeys.isTmp.get() ? smsKeys.mubanCon.get() : undefined
  return {
    ...confirmedSelection(),
    signature: smsKeys.signChoose.get() ?? smsKeys.sign.get() ?? '',
    text: template?.content ?? smsKeys.zdymuban.get() ?? '',
    template,
  }
}

/**
 * Stores whether there is a template, not the template itself, and leaves the recipients alone.
 */
export function keepTyped({ signature, text, template }: Composition) {
  smsKeys.sign.set(signature)
  smsKeys.zdymuban.set(text)
  smsKeys.isTmp.set(template !== undefined)
}

export function forgetComposition() {
  for (const key of Object.values(smsKeys)) key.remove()
}
