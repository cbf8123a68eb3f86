/** A record that a page was handed as JSON in its address; an empty one for whatever else stands there. */
export function readRecord<Fields extends object>(text: string | null): Partial<Fields> {
  try {
    const value = JSON.parse(text ?? '')
    return value?.constructor === Object ? value : {}
  } catch {
    return {}
  }
}
