/** What the list of orders is narrowed by. */

import type { Check } from '../../core/input/checks'
import { monthsBack } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { DayButtons } from '../../ui/choices/DateRange'
import { pickTime } from '../../ui/choices/pickTime'
import { buttonsFilter, type Filter } from '../../ui/lists/filters'

/** `months` is the quick range that gave the two days, while it does. */
export const noFilter = { orderStatus: '', months: '', startDate: '', endDate: '' }

/**
 * The search word is kept out of noFilter, so spreading noFilter over a query resets the filters
 * but leaves the word.
 */
export type OrderQuery = typeof noFilter & { wordKey: string }

/**
 * Both days or neither must be set. queryBody looks at startDate alone: a lone start would go out
 * with an empty end, and a lone end would be dropped silently.
 */
export const queryChecks: Check<OrderQuery>[] = [
  [query => query.startDate && !query.endDate, '请选择结束日期'],
  [query => !query.startDate && query.endDate, '请选择开始日期'],
]

/** What narrows nothing is left out. */
export const queryBody = ({ wordKey, startDate, endDate, orderStatus }: OrderQuery) => ({
  wordKey,
  saleChannel: 2,
  ...(startDate && { startDate, endDate }),
  ...(orderStatus && { orderStatus }),
})

/**
 * The empty value of the first option is what queryBody leaves out, so it asks for orders in every
 * state.
 */
const stateFilter = buttonsFilter<OrderQuery>({
  label: '订单状态：',
  field: 'orderStatus',
  options: [
    { label: '全部', value: '' },
    { label: '进行中', value: '10' },
    { label: '已完成', value: '20' },
    { label: '售后中', value: '30' },
    { label: '已取消', value: '90' },
  ],
})

const quickFilter: Filter<OrderQuery> = {
  label: '下单时间：',
  wide: true,
  control: (draft, choose) => (
    <ChoiceButtons
      options={['1', '3', '6'].map(value => ({ value, label: `近${value}个月` }))}
      value={draft.months}
      onChange={months => {
        // The range and its two days are set in one change, so the marked button and the dates
        // agree.
        const { from, to } = monthsBack(now(), Number(months))
        choose({ months, startDate: from, endDate: to })
      }}
    />
  ),
  // A quick range fills in startDate, so daysFilter already describes it; a text here would tell
  // the same thing twice.
  inForce: () => undefined,
}

const daysFilter: Filter<OrderQuery> = {
  label: '起止日期：',
  wide: true,
  control(draft, choose) {
    async function pick(end: 'startDate' | 'endDate', title: string) {
      const day = await pickTime({ title, value: draft[end] })
      // A day picked by hand clears months, since the dates may no longer match the quick range.
      // Without a picked day the draft stays as it is.
      if (day) choose({ [end]: day, months: '' })
    }
    return (
      <DayButtons
        from={{ name: '开始日期', text: draft.startDate || '请选择', pick: () => pick('startDate', '开始日期') }}
        to={{ name: '结束日期', text: draft.endDate || '请选择', pick: () => pick('endDate', '结束日期') }}
      />
    )
  },
  // Testing the start alone is enough once queryChecks has passed, as the end is then set too.
  inForce: ({ startDate, endDate }) => (startDate ? `${startDate} 至 ${endDate}` : undefined),
}

export const orderFilters = [stateFilter, quickFilter, daysFilter]
