import { Button } from 'antd-mobile'
import { type ReactNode, useMemo, useState } from 'react'
import { isConfirming } from '../../core/input/keyboard'
import { FilterPanel } from './FilterPanel'
import type { Filter } from './filters'
import type { Asking } from './useQuery'

export interface FilterBarProps<Query> {
  list: Asking<Query>
  /** The rows of the panel; undefined for one that this user has not. */
  filters: (Filter<Query> | undefined)[]
  /** What "重 置" chooses; it loads nothing. Without it the panel offers "取消". */
  reset?: Partial<Query>
  /** The button reads "重置" then: it loads the list too, and may put the panel away. */
  resetAsks?: boolean | 'andCloses'
  /** The panel is out as the page opens: a choice made on another page waits in it. */
  startsOpen?: boolean
  /** The button that asks is grey. */
  isWaiting?: boolean
  /** For choices that are fetched only when they are wanted. */
  onOpen?(): void
  /** Stands first in the bar: what was found. */
  children?: ReactNode
}

/** The line above a list that says what narrows it, and opens the panel in which that is chosen. */
export function FilterBar<Query>({ list, filters, reset, resetAsks, children, ...panel }: FilterBarProps<Query>) {
  const [isOpen, setOpen] = useState(panel.startsOpen ?? false)
  const close = () => setOpen(false)
  function show() {
    setOpen(true)
    panel.onOpen?.()
  }
  const rows = filters.filter(filter => filter !== undefined)
  const [resetText, askText] = reset && !resetAsks ? ['重 置', '查 询'] : ['重置', '查询']

  // A draft may change the choices (another branch has other warehouses), while what is in force keeps its name.
  const inForce = useMemo(() => new Map<string, string>(), [list.query])
  for (const filter of rows) {
    const text = filter.inForce(list.query)
    if (text) inForce.set(filter.label, text)
  }

  /** The only choice that there is to make puts the panel away where it counts at once. */
  function choose(change: Partial<Query>) {
    if (!list.asksAtOnce) list.choose(change)
    else if (list.ask(change) && rows.length === 1) close()
  }

  function resetPanel() {
    if (!resetAsks) choose(reset!)
    else if (list.ask(reset) && resetAsks === 'andCloses') close()
  }

  function confirm() {
    // What is refused is mended here.
    if (list.ask()) close()
  }

  return (
    <FilterPanel found={children} inForce={[...inForce.values()]} isOpen={isOpen} onOpen={show} onClose={close}>
      <div
        className="filter-rows"
        onKeyDown={event => isConfirming(event.nativeEvent) && !panel.isWaiting && confirm()}
      >
        {rows.map(({ label, wide, control }) => (
          <div key={label} className={wide ? 'filter-row wide' : 'filter-row'}>
            <div className="soft">{label}</div>
            {control(list.draft, choose)}
          </div>
        ))}
      </div>
      <div className="page-buttons">
        {reset ? <Button onClick={resetPanel}>{resetText}</Button> : <Button onClick={close}>取消</Button>}
        <Button color="primary" disabled={panel.isWaiting} onClick={confirm}>
          {askText}
        </Button>
      </div>
    </FilterPanel>
  )
}
