/** The blocks of the template editor. A control whose value is undefined is not shown. */
import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import { asOptions } from '../../ui/choices/options'
import { Checkbox } from '../../ui/choices/Tick'
import { Field, Select } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { FONT_SIZE } from '../items'
import { type Checklist, columnCounts, contentSizes, copyCounts, type Screen, sizes } from './template'

/**
 * The cards hold no state of their own: an edit hands change only the fields that differ, and the
 * new screen comes back through the props.
 */
interface Props {
  screen: Screen
  change(edited: Partial<Screen>): void
}

/**
 * The name serves as the visible heading and as the label of the region for assistive technology.
 */
const Card = ({ name, action, children }: { name: string; action?: ReactNode; children: ReactNode }) => (
  <section className="card" aria-label={name}>
    <header className="ends">
      <h2>{name}</h2>
      {action}
    </header>
    {children}
  </section>
)

/**
 * Only undefined hides a control. False, or an empty string, is a real value and is still drawn.
 */
interface Control<Value> {
  label: string
  value?: Value
  onChange(value: Value): void
}

/**
 * Sizes and counts are strings here, both as choices and as values, so a number would have to be
 * converted before it is passed in.
 */
const Choice = ({ label, value, choices, onChange }: Control<string> & { choices: string[] }) =>
  value === undefined ? null : (
    <Field label={label}>
      <Select options={asOptions(choices)} value={value} onChange={onChange} />
    </Field>
  )

const Tick = ({ label, value, onChange }: Control<boolean>) =>
  value === undefined ? null : (
    <Checkbox checked={value} onChange={onChange}>
      {label}
    </Checkbox>
  )

/**
 * The title is tested against undefined and not for truth, so the input stays in place when the
 * user clears its text.
 */
export const TitleCard = ({ screen, change }: Props) => (
  <Card name="标题样式">
    {screen.title !== undefined && (
      <Field label="标题">
        <TextInput value={screen.title} onChange={title => change({ title })} />
      </Field>
    )}
    <Choice
      label={FONT_SIZE}
      choices={sizes}
      value={screen.title_size}
      onChange={title_size => change({ title_size })}
    />
    <Tick label="加粗" value={screen.biaoti_jiacu} onChange={biaoti_jiacu => change({ biaoti_jiacu })} />
  </Card>
)

/**
 * Hands up a whole new list for each edit and leaves the old one untouched, since the template
 * editor finds the list to replace by comparing objects.
 */
export function ChecklistCard(props: { list: Checklist; onChange(list: Checklist): void; onArrange(): void }) {
  const { list, onChange, onArrange } = props
  // Goes by place and not by title, so that of two rows with the same title only the clicked one
  // changes.
  const tick = (place: number, isTicked: boolean) =>
    onChange({ ...list, rows: list.rows.map((row, at) => (at === place ? { ...row, isTicked } : row)) })
  return (
    <Card
      name={list.section.ticketType}
      action={
        <Button size="small" fill="none" color="primary" onClick={onArrange}>
          {list.section.name}设置
        </Button>
      }
    >
      <div className="designer-ticks">
        {list.rows.map(({ title, isTicked }, place) => (
          <Tick key={place} label={title} value={isTicked} onChange={isTicked => tick(place, isTicked)} />
        ))}
      </div>
      <Choice label={FONT_SIZE} choices={sizes} value={list.size} onChange={size => onChange({ ...list, size })} />
    </Card>
  )
}

/**
 * The template editor draws this card only for a design with hasLayout; within it, each control
 * still disappears when its own value is undefined.
 */
export const LayoutCard = ({ screen, change }: Props) => (
  <Card name="内容排版">
    <Choice
      label={FONT_SIZE}
      choices={contentSizes}
      value={screen.content_size}
      onChange={content_size => change({ content_size })}
    />
    <Choice label="表头列数" choices={columnCounts} value={screen.bt_cols} onChange={bt_cols => change({ bt_cols })} />
    <Choice label="表尾列数" choices={columnCounts} value={screen.bw_cols} onChange={bw_cols => change({ bw_cols })} />
    <Tick label="商品分隔线" value={screen.content_fgx} onChange={content_fgx => change({ content_fgx })} />
  </Card>
)

/**
 * Tick and number share the one field xiaopiaoshu, so each edit spreads the old copies first:
 * choosing '2' while ticked with '1' sends the tick along with '2', and without the spread the
 * tick would be missing. A template without copies loses that block only, not the tick for the QR
 * code.
 */
export const PrintingCard = ({ screen: { xiaopiaoshu: copies, qrcodeChecked }, change }: Props) => (
  <Card name="打印配置">
    {copies && (
      <>
        <div className="field">
          <Tick
            label="小票数"
            value={copies.xiaopiaoChecked}
            onChange={xiaopiaoChecked => change({ xiaopiaoshu: { ...copies, xiaopiaoChecked } })}
          />
          <Select
            aria-label="打印数量"
            options={asOptions(copyCounts)}
            value={copies.xiaopiaoNumber}
            onChange={xiaopiaoNumber => change({ xiaopiaoshu: { ...copies, xiaopiaoNumber } })}
          />
        </div>
        <div className="soft">(当有欠款时打印的小票数量)</div>
      </>
    )}
    <Tick label="二维码显示" value={qrcodeChecked} onChange={qrcodeChecked => change({ qrcodeChecked })} />
  </Card>
)
