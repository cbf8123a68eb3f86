/** The sheets on which the findings of a prescription are chosen. Each answers undefined when it is put away. */

import { Badge } from 'antd-mobile'
import { matches } from '../../core/input/matches'
import type { PestRecord } from '../../sale/note/records'
import { asOptions, type Option } from '../../ui/choices/options'
import { openForm } from '../../ui/forms/formDialog'
import { type MeasureGroup, measuresText } from './codec'
import './choices.css'
import { TickButtons } from '../../ui/choices/ChoiceButtons'
import { pickOption } from '../../ui/choices/pickOption'
import { Tabs } from '../../ui/choices/Tabs'
import { TextInput } from '../../ui/forms/TextInput'

const NoData = () => <p className="soft no-choices">暂无数据</p>

const Ticks = ({ options, ...ticks }: { options: Option[]; value: string[]; onChange(chosen: string[]): void }) =>
  options.length > 0 ? <TickButtons options={options} {...ticks} /> : <NoData />

/** What was chosen once stays in sight, also when it is offered no more. */
const withChosen = (offered: string[], chosen: string[]) => [...new Set([...offered, ...chosen])]

/** Any of some texts, answered in the order of the list. */
export async function pickMany(title: string, offered: string[], chosen: string[]): Promise<string[] | undefined> {
  const texts = withChosen(offered, chosen)
  const answer = await openForm({
    title,
    fields: { chosen },
    children: ({ chosen }, change) => (
      <Ticks options={asOptions(texts)} value={chosen} onChange={chosen => change({ chosen })} />
    ),
  })
  return answer && texts.filter(text => answer.chosen.includes(text))
}

/** At least one of a crop's pests, answered in the order in which they were chosen. */
export async function pickPests(pests: PestRecord[], chosen: string[]): Promise<string[] | undefined> {
  const initials = new Map(pests.map(pest => [pest.pestDistinct, pest.pestDistinctSpell]))
  const names = withChosen([...initials.keys()], chosen)
  const answer = await openForm({
    title: '诊断结果',
    fields: { chosen, keywords: '' },
    checks: [[({ chosen }) => chosen.length === 0, '请选择诊断结果']],
    children: ({ chosen, keywords }, change) => (
      <div className="searched-choices" onKeyDown={event => event.key === 'Enter' && event.stopPropagation()}>
        <TextInput
          type="search"
          placeholder="名称或首字母"
          value={keywords}
          onChange={keywords => change({ keywords })}
        />
        <Ticks
          options={asOptions(names.filter(name => matches(keywords, name, initials.get(name))))}
          value={chosen}
          onChange={chosen => change({ chosen })}
        />
      </div>
    ),
  })
  return answer?.chosen
}

/** Measures of any groups, by their ids. */
export async function pickMeasures(tree: MeasureGroup[], chosen: string[]): Promise<string[] | undefined> {
  const former = chosen.filter(id => !tree.some(group => group.children.some(measure => measure.id === id)))
  const others = { text: '其他', children: former.map(id => ({ id, text: measuresText([id]) })) }
  const groups = former.length > 0 ? [...tree, others] : tree
  const answer = await openForm({
    title: '防治措施',
    fields: { chosen, group: 0 },
    children: ({ chosen, group }, change) => (
      <div className="measure-choices">
        <Tabs
          look="side"
          tabs={groups.map(({ text, children }, at) => {
            const count = children.filter(({ id }) => chosen.includes(id)).length
            return { value: at, label: <Badge content={count || null}>{text}</Badge> }
          })}
          value={group}
          onChange={group => change({ group })}
        />
        <Ticks
          options={groups[group]?.children.map(({ id, text }) => ({ value: id, label: text })) ?? []}
          value={chosen}
          onChange={chosen => change({ chosen })}
        />
      </div>
    ),
  })
  return answer?.chosen
}

/** One of some texts, by a tap. */
export const pickOne = (title: string, texts: string[]) => pickOption(title, texts, text => text)
