/** Whether a text that is typed to search stands in one of these, in small or capital letters. A blank one does in all. */
export function matches(typed: string, ...texts: (string | null | undefined)[]): boolean {
  const wanted = typed.trim() && typed.toLowerCase()
  return texts.some(text => (text ?? '').toLowerCase().includes(wanted))
}
