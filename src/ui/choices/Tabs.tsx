import { type ReactNode, useLayoutEffect, useRef } from 'react'
import './Tabs.css'

interface Props<Key> {
  tabs: { value: Key; label: ReactNode; icon?: ReactNode }[]
  value?: Key
  /** Hears a tap on the chosen tab too. */
  onChange(tab: NoInfer<Key>): void
  look?: 'line' | 'boxes' | 'side' | 'foot'
}

/** Parts of a page, of which one is shown, or pages that stand side by side. */
export function Tabs<Key extends string | number>({ tabs, value, onChange, look = 'line' }: Props<Key>) {
  const list = useRef<HTMLDivElement>(null)
  // However it was chosen, it is in sight among more than fit.
  useLayoutEffect(() => {
    const place = tabs.findIndex(tab => tab.value === value)
    const tab = list.current!.children[place] as HTMLElement | undefined
    if (place > 0 && tab && look !== 'foot') {
      list.current!.scrollLeft = tab.offsetLeft - (list.current!.clientWidth - tab.offsetWidth) / 2
      list.current!.scrollTop = tab.offsetTop - (list.current!.clientHeight - tab.offsetHeight) / 2
    }
  }, [value])
  return (
    <div ref={list} role="tablist" className={`tabs tabs-${look}`}>
      {tabs.map(({ value: key, label, icon }) => (
        <button key={key} type="button" role="tab" aria-selected={key === value} onClick={() => onChange(key)}>
          {icon}
          <span>{label}</span>
        </button>
      ))}
    </div>
  )
}
