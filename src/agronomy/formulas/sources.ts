import type { FormulaListRow } from './records'

/** Where formulas come from. Its code names a tab of the library, and is the `type` of a formula's detail. */
export interface Source {
  name: string
  listUrl: string
  detailUrl: string
  /** The id by which a row's detail is asked for. */
  rowId: 'id' | 'commonFormulaId'
  isOrdered: boolean
}

const own = { detailUrl: '/Api/Formula/GetById', rowId: 'id', isOrdered: true } as const
const shared = { detailUrl: '/Api/Formula/GetPublicById', rowId: 'commonFormulaId', isOrdered: true } as const

export const sources = {
  wdpf: { name: '我的配方', listUrl: '/Api/Formula/MyFormulaList', ...own },
  qypf: {
    name: '企业配方',
    listUrl: '/Api/Manufacturer/GetManufacturerRecommendFormulaList',
    detailUrl: '/Api/Manufacturer/GetFormulaById',
    rowId: 'id',
    isOrdered: false,
  },
  gxpf: { name: '共享配方', listUrl: '/Api/Formula/OtherSharedFormulaList', ...shared },
  wdgx: { name: '我的共享', listUrl: '/Api/Formula/MySharedFormulaList', ...shared },
  wdsc: { name: '我的收藏', listUrl: '/Api/Formula/MyCollectFormulaList', ...own },
} satisfies Record<string, Source>

export type SourceCode = keyof typeof sources

export const sourceCodes = Object.keys(sources) as SourceCode[]

export const sourceCode = (text: string | null) => sourceCodes.find(code => code === text)

/** The arguments of a row's detail. */
export const detailOf = (type: SourceCode, { formula }: FormulaListRow) => ({
  id: formula?.[sources[type].rowId],
  type,
})
