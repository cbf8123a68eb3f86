import { useReducer, useState } from 'react'

/**
 * Makes a picker once for a visit. It holds its own state and calls `redraw` after a change, so what it does after
 * a dialog or a request acts on the newest state, and rows that are handed the picker aren't drawn anew for that.
 */
export function usePicker<Picker>(create: (redraw: () => void) => Picker): Picker {
  const [, redraw] = useReducer((drawn: number) => drawn + 1, 0)
  return useState(() => create(redraw))[0]
}
