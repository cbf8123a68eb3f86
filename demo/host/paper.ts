/** What the host's printers make of the records they are given: lines on paper. */
export type PaperLine =
  { text: string; size?: 'large' | 'small'; middle?: boolean } | { cells: string[] } | { code: string }

export type Paper = PaperLine[]

interface Item {
  Key: string
  Value: string
  Sort: number
  IsShow: boolean
}

/** The parts of a receipt that the printers read. */
interface Receipt {
  styleEntity?: { Title: string }
  HeaderList: Item[]
  BodyList: { BodyList: string[][] }
  FooterList: Item[]
  recipelList?: { goodsName: string; usageMethod: string; consideration: string }[]
  qrUrl?: string
}

const rule: PaperLine = { text: '- '.repeat(16), size: 'small', middle: true }

export function recordPaper(receipt: Receipt): Paper {
  const items = (list: Item[]): PaperLine[] =>
    list
      .filter(item => item.IsShow)
      .sort((a, b) => a.Sort - b.Sort)
      .map(item => ({ text: `${item.Key}：${item.Value}` }))
  return [
    { text: receipt.styleEntity?.Title ?? '', size: 'large', middle: true },
    ...items(receipt.HeaderList),
    rule,
    ...receipt.BodyList.BodyList.map(cells => ({ cells })),
    rule,
    ...(receipt.recipelList ?? []).map(line => ({
      text: `${line.goodsName} ${line.usageMethod} ${line.consideration}`,
      size: 'small' as const,
    })),
    ...items(receipt.FooterList),
    ...(receipt.qrUrl ? [{ code: receipt.qrUrl }] : []),
  ]
}

export const terminalPaper = (lines: { type: 0 | 1; content: string; font?: number; align?: number }[]): Paper =>
  lines.map(({ type, content, font, align }) => {
    if (type === 1) return { code: content }
    return { text: content, size: font === 2 ? 'large' : font === 0 ? 'small' : undefined, middle: align === 2 }
  })

export const labelPaper = (label: { goodsName: string; spec: string; goodsCode: string }): Paper => [
  { text: label.goodsName, size: 'large' },
  { text: label.spec },
  { text: label.goodsCode, middle: true },
]

/** The words of a paper, line by line. */
export const paperText = (paper: Paper): string =>
  paper.map(line => ('cells' in line ? line.cells.join(' ') : 'code' in line ? line.code : line.text)).join('\n')
