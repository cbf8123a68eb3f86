/** What is wrong with a form, and what the user is told then. A list of them is tried in its order. */
export type Check<Form> = [fails: (form: Form) => unknown, text: string | ((form: Form) => string)]

/** The text of the first check that fails. `passes` in `tell.ts` says it to the user. */
export function complaint<Form>(checks: Check<Form>[], form: Form): string | undefined {
  const text = checks.find(([fails]) => fails(form))?.[1]
  return typeof text === 'function' ? text(form) : text
}
