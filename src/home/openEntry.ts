import { scan } from '../core/host'
import { openAddress } from '../core/openAddress'
import { TRACE } from './menu'

/** Opens a function of the menu: its page, or the scanner. */
export function openEntry({ id, approute }: { id: string; approute: string }) {
  if (id === TRACE) scan()
  else openAddress(approute)
}
