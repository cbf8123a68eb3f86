/** A prescription as it is read. */
import type { ReactNode } from 'react'
import { pictureAddress } from '../../core/servers/pictureNames'
import { words } from '../../core/values/words'
import { usageText } from '../../sale/prescription/prescription'
import type { MedicationLine } from '../../sale/prescription/records'
import { Details } from '../../ui/Details'
import { PictureSlider } from '../../ui/pictures/PictureSlider'
import { type DiagnosisFormEntry, measuresText, type PrescriptionFields } from './codec'
import { isBlank } from './dose'
import './Sheet.css'
import { Tabs } from '../../ui/choices/Tabs'

/**
 * Takes the fields in their form shape, not the stored record. Pictures are held as names and get
 * their address here, just before the slider needs it; the list may be empty but has to be an
 * array.
 */
export const Consultation = ({ form }: { form: PrescriptionFields }) => (
  <section className="card">
    <h2>基本信息</h2>
    <Details
      lines={[
        ['会员', form.memberName],
        ['联系电话', form.memberPhone],
        ['作物', form.cropName],
        ['防治面积', form.cropArea],
        ['日期', form.currentDate],
        ['生育阶段', form.selectedFyjdLabels],
        ['植物医生', form.cropDoctor],
        ['备注', form.remark],
      ]}
    />
    <PictureSlider pictures={form.pictureUrl.map(name => ({ imageUrl: pictureAddress(name) }))} />
  </section>
)

interface TabsProps {
  count: number
  /**
   * Counts from zero while the labels count from one: 0 marks 诊断1, and a count of 3 gives the
   * values 0, 1 and 2.
   */
  active: number
  onChange(active: number): void
  /**
   * Shown under whichever tab is active, so the caller has to pass the content that belongs to the
   * active index.
   */
  children: ReactNode
}

/** The card that shows one diagnosis at a time. */
export const DiagnosisTabs = ({ count, active, onChange, children }: TabsProps) => (
  <section className="card">
    <Tabs
      tabs={Array.from({ length: count }, (_, at) => ({ value: at, label: `诊断${at + 1}` }))}
      value={active}
      onChange={onChange}
    />
    {children}
  </section>
)

/**
 * The chosen findings are already joined texts and are shown as they stand; only the measures need
 * measuresText. The medication line gives just the text of the goods, while the doses are shown by
 * Medication, one line at a time.
 */
export const Findings = ({ diagnosis }: { diagnosis: DiagnosisFormEntry }) => (
  <Details
    lines={[
      ['受害部位', diagnosis.selectedShbwLabels],
      ['症状', diagnosis.selectedZzLabels],
      ['病征', diagnosis.selectedBzLabels],
      ['诊断结果', diagnosis.justifyResult],
      ['防治措施', measuresText(diagnosis.checkedFzcs)],
      ['用药', diagnosis.recipeGoods],
    ]}
  />
)

/** How a line is used, and how much of it is bought. */
function DoseText({ line }: { line: MedicationLine }) {
  // Parts that do not apply are false or empty and are filtered out before joining, so no stray
  // comma appears. With a count of 2, the method 喷雾 and isYFYY false, the last three parts give
  // '2次，喷雾'.
  const use = [
    words`每次 ${line.vol}${line.unit}`,
    !isBlank(line.useCount) && `${line.useCount}次`,
    usageText(line),
    line.isYFYY && '预防用药',
  ]
  // The bought amount has a row of its own, since it may be in another unit than the amount per
  // use. The note takes up a row only when there is one.
  return (
    <>
      <div>{words`购买 ${line.purchaseVol} × ${line.purchaseUnit}`}</div>
      <div className="soft">{use.filter(Boolean).join('，')}</div>
      {line.useContent && <div className="soft">注意事项：{line.useContent}</div>}
    </>
  )
}

/** `children` is what can be done to it. */
export const Medication = ({ line, children }: { line: MedicationLine; children?: ReactNode }) => (
  <div className="medication field-with-button">
    <div>
      <b>{line.goodsName}</b>
      <DoseText line={line} />
    </div>
    {children}
  </div>
)
