/** Whether one of these holds the text that is searched for, in small or capital letters. A blank text finds all. */
export function matches(typed: string, ...texts: (string | null | undefined)[]): boolean {
  const wanted = typed.trim() && typed.toLowerCase()
  return texts.some(text => (text ?? '').toLowerCase().includes(wanted))
}
