/*
 * Builds the filters for the hall's list, each working on one field of `HallQuery`. The plain
 * choices share one builder that puts 全部, the empty value, in front; the region has its own
 * control because it is picked level by level. `hallBody` later turns the chosen values into what
 * the server is asked.
 */
import { Button } from 'antd-mobile'
import type { Option } from '../../ui/choices/options'
import { pickCounty } from '../../ui/choices/pickCounty'
import { PickButton } from '../../ui/forms/Field'
import { buttonsFilter, type Filter } from '../../ui/lists/filters'
import { type HallQuery, hallStates, typeOptions } from './notice'

/**
 * Leaves out `wordKey` and `isMine`, which no filter here sets.
 */
export const unfiltered = { businessType: '', dataStatus: '', days: '', region: [] }

const oneOf = (label: string, field: 'businessType' | 'dataStatus' | 'days', options: Option[]) =>
  buttonsFilter<HallQuery>({ label, field, options: [{ value: '', label: '全部' }, ...options] })

/**
 * Whole-number keys are listed in ascending order, however the record was written, and come out as
 * strings, as the query holds them.
 */
const optionsOf = (texts: Record<number, string>) => Object.entries(texts).map(([value, label]) => ({ value, label }))

const regionTitle = ({ region }: HallQuery) => region.map(({ regionName }) => regionName).join('/')

const regionFilter: Filter<HallQuery> = {
  label: '地区',
  wide: true,
  control(draft, choose) {
    async function pick() {
      // The picker is given the codes chosen so far. If it answers nothing, the draft keeps its
      // region.
      const region = await pickCounty(draft.region.map(({ regionCode }) => regionCode).join('/'), '请选择至区县')
      if (region) choose({ region })
    }
    return (
      <div className="field-with-button">
        <PickButton text={regionTitle(draft) || '选择地区'} onClick={pick} />
        <Button onClick={() => choose({ region: [] })}>不限地区</Button>
      </div>
    )
  },
  inForce: query => regionTitle(query) || undefined,
}

/**
 * The state is offered for own notices only: for the others `hallBody` asks for published ones
 * whatever `dataStatus` holds.
 */
export const hallFilters = (isMine: boolean) => [
  oneOf('供需类型', 'businessType', typeOptions),
  isMine ? oneOf('审核状态', 'dataStatus', optionsOf(hallStates)) : undefined,
  oneOf('发布时间', 'days', optionsOf({ 1: '今天', 3: '近三天', 7: '近一周', 30: '近一月' })),
  regionFilter,
]
