/** A receipt with samples on it, as a page shows it. */
import { words } from '../core/values/words'
import type { PrescriptionSample } from './records'

/** Sizes are pixels; without one a part is as large as what it stands in. */
export interface Sheet {
  title: { text: string; size?: number; isBold?: boolean }
  contentSize?: number
  header: Lines
  /** `lines` stand below the table. */
  goods: Lines & { headings: string[]; rows: string[][]; isRuled?: boolean }
  footer: Lines
}

export interface Lines {
  lines: string[]
  size?: number
}

/** The crop that is treated, then how each goods is used. */
export function prescriptionLines(sample: unknown): string[] {
  const { pest, recipelList } = (sample ?? {}) as PrescriptionSample
  const crop = pest && [
    words`针对作物：${pest.plantName}`,
    words`生长阶段：${pest.growthPhaseName}`,
    words`病/虫/草害：${pest.pestName}`,
    words`兑水量(千克)：${pest.dosage}`,
  ]
  const uses = recipelList?.flatMap(use => [
    words`商品名称：${use.goodsName}`,
    words`使用方法：${use.usageMethod}`,
    words`注意事项：${use.consideration}`,
  ])
  return [...(crop ?? []), ...(uses ?? [])]
}
