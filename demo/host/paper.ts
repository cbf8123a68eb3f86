/** What the host's printers make of the records they are given: lines on paper. */
import type { GoodsLabelRecord } from '../../src/goods/records'
import type { PrintItem, PrintRecord, TerminalPrintLine } from '../../src/receipts/records'

/**
 * A line holds one of text, cells or code. Readers such as paperText tell them apart by which key
 * is present, so a new kind needs a key of its own and a branch there.
 */
export type PaperLine =
  { text: string; size?: 'large' | 'small'; middle?: boolean } | { cells: string[] } | { code: string }

export type Paper = PaperLine[]

const rule: PaperLine = { text: '- '.repeat(16), size: 'small', middle: true }

/** The heading of a prescription note is printed with what stands below it, or not at all. */
function note({ pestInfo: crop, recipelList = [] }: PrintRecord): PaperLine[] {
  // The crop line needs a plantName; each entry of recipelList adds a line of its own, crop or
  // not.
  const texts = [
    ...(crop?.plantName ? [`${crop.plantName} ${crop.growthPhaseName} ${crop.pestName} 兑水${crop.dosage}`] : []),
    ...recipelList.map(line => `${line.goodsName} ${line.usageMethod} ${line.consideration}`),
  ]
  return texts.length ? [{ text: '处方信息：' }, ...texts.map(text => ({ text, size: 'small' as const }))] : []
}

export function recordPaper(receipt: PrintRecord): Paper {
  // Only an explicit false in IsShow hides an item; undefined prints. The filter makes a new
  // array, so the sort leaves the receipt's own list in its order. A custom item prints its Value,
  // or its Key when that is empty. An item without IsCustom and Value prints the bare Key, while
  // IsCustom false with an empty Value still prints "Key：".
  const items = (list: PrintItem[]): PaperLine[] =>
    list
      .filter(item => item.IsShow !== false)
      .sort((a, b) => a.Sort - b.Sort)
      .flatMap(({ Key, Value, IsCustom }) =>
        IsCustom && Key === '处方信息'
          ? note(receipt)
          : { text: IsCustom || (IsCustom === undefined && !Value) ? Value || Key : `${Key}：${Value}` },
      )
  return [
    { text: receipt.styleEntity.Title, size: 'large', middle: true },
    ...items(receipt.HeaderList),
    rule,
    ...receipt.BodyList.BodyList.map(cells => ({ cells: cells.map(String) })),
    rule,
    ...items(receipt.FooterList),
    ...(receipt.qrUrl ? [{ code: receipt.qrUrl }] : []),
  ]
}

export const terminalPaper = (lines: TerminalPrintLine[]): Paper =>
  lines.map(({ type, content, font, align }) => {
    // Type 1 wins over font and align, which a code line doesn't carry. A font other than 0 or 2
    // leaves the size unset.
    if (type === 1) return { code: content ?? '' }
    return { text: content ?? '', size: font === 2 ? 'large' : font === 0 ? 'small' : undefined, middle: align === 2 }
  })

export const labelPaper = (label: GoodsLabelRecord): Paper => [
  { text: label.goodsName, size: 'large' },
  { text: label.spec },
  { text: label.goodsCode, middle: true },
]

/** The words of a paper, line by line. */
export const paperText = (paper: Paper): string =>
  paper.map(line => ('cells' in line ? line.cells.join(' ') : 'code' in line ? line.code : line.text)).join('\n')
