import { useEffect, useState } from 'react'
import { asOptions } from '../ui/choices/options'
import { Tabs } from '../ui/choices/Tabs'

const pageBody = () => document.querySelector('.page-body')!
const section = (title: string) => document.querySelector(`[data-section="${title}"]`)

/** The gap above a section belongs to it. */
const GAP = 12

const distanceTo = (title: string) =>
  (section(title)?.getBoundingClientRect().top ?? Infinity) - pageBody().getBoundingClientRect().top - GAP

interface Props {
  /** Each is the `data-section` of an element of the page. */
  titles: string[]
  /** Else a tab that was tapped stays chosen there, though its section is too short to reach the top. */
  endChoosesLast?: boolean
}

/** Tabs in a page's head that lead to its sections, and follow when it is scrolled. */
export function SectionTabs({ titles, endChoosesLast }: Props) {
  const [active, setActive] = useState(0)

  useEffect(() => {
    const body = pageBody()
    function follow() {
      const reached = Math.max(titles.filter(title => distanceTo(title) < 1).length - 1, 0)
      const isAtEnd = body.scrollTop + body.clientHeight >= body.scrollHeight - 1
      if (!isAtEnd) setActive(reached)
      else setActive(tapped => (endChoosesLast ? titles.length - 1 : Math.max(tapped, reached)))
    }
    // Only once it rests, or the mark would pass over every tab on the way to a tapped one.
    let timer: number | undefined
    function onScroll() {
      clearTimeout(timer)
      timer = window.setTimeout(follow, 100)
    }
    body.addEventListener('scroll', onScroll, { passive: true })
    return () => {
      clearTimeout(timer)
      body.removeEventListener('scroll', onScroll)
    }
  }, [titles.join(), endChoosesLast])

  function go(title: string) {
    setActive(titles.indexOf(title))
    if (section(title)) pageBody().scrollBy({ top: distanceTo(title), behavior: 'smooth' })
  }

  return <Tabs tabs={asOptions(titles)} value={titles[active]} onChange={go} />
}
