import { perSession, text } from '../core/keyForms'

export const recyclingKeys = perSession({
  /** Address of the last signature, written by its page. */
  imgPng: text,
})
