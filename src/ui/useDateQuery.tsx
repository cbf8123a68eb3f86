import { Button } from 'antd-mobile'
import { useRef, useState } from 'react'
import { DateRange, lastDays } from './DateRange'
import { scrollToTop } from './Page'
import { useSubmit } from './submit'
import './useDateQuery.css'

/**
 * The dates of a record list, the last 30 days at first. A chosen date changes nothing until the list
 * is asked for again by `query`: each page is of the same days as the first.
 */
export function useDateQuery(load: () => Promise<void>) {
  const [span, setSpan] = useState(lastDays)
  const asked = useRef(span)
  const { submit } = useSubmit()

  async function query() {
    asked.current = span
    scrollToTop()
    await load()
  }

  return {
    asked,
    query,
    bar: (
      <div className="date-query">
        <DateRange value={span} onChange={setSpan} />
        <Button color="primary" onClick={() => submit(query)}>
          查询
        </Button>
      </div>
    ),
  }
}
