import { flow } from '../../core/storage/flow'
import { drafts, json, perSession, persistent, sessionEntry, text } from '../../core/storage/keyForms'

const codes = json<string[]>(value => Array.isArray(value) && value.every(code => typeof code === 'string'))

export const deliveryKeys = {
  ...persistent({
    /** "1" once the user wants no more reminder to wait for the receiving side. */
    isAlertDataMaybeError: text,
  }),
  ...perSession({
    /** What the binding page has collected, until `takeBoundCodes`. */
    xs_bind_tracecode: codes,
  }),
}

/** One note is made. The list of notes begins the next. */
export const deliveryFlow = flow('deliveryNote')

export const deliveryDrafts = drafts({
  // What stands in a new note beside its lines, for the flow's run.
  deliveryRemark: text,
  deliveryCodes: codes,
})

/** Codes that the server has not bound to a stored note yet. Each note keeps its own: a refusal may send the clerk to another. */
export const unboundCodes = (noteId: string) => sessionEntry(`unboundCodes:${noteId}`, codes)

/** For the page that has opened the binding page: undefined when nothing was submitted there. */
export function takeBoundCodes() {
  const handed = deliveryKeys.xs_bind_tracecode.get()
  deliveryKeys.xs_bind_tracecode.remove()
  return handed?.length ? handed : undefined
}
