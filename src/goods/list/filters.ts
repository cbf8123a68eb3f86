/** By what goods lists are filtered: top class, detail type and tag. */

/** A detail type of the server's list; `parentId` is its top class. */
export interface DetailType {
  value: string
  label: string
  parentId: string | number
}

/** A tag, and as `value` the label of a detail type that carries it. */
export interface GoodsTag {
  value: string
  label: string
}

export const PESTICIDE = 1
export const VETERINARY_DRUG = 2
export const SEED = 3
export const FERTILISER = 4
/** Only a manufacturer's activity brings goods of this class. */
export const FEED = 5
export const OTHER = 9

/** The class buttons of catalogue and stock. */
export const classButtons = [
  { label: '全部', value: '' },
  { label: '农药', value: String(PESTICIDE) },
  { label: '种子', value: String(SEED) },
  { label: '农肥', value: String(FERTILISER) },
  { label: '兽药', value: String(VETERINARY_DRUG) },
  { label: '其他', value: String(OTHER) },
]

export const goodsClasses = classButtons.filter(({ value }) => value)

export const classesWithFeed = goodsClasses.flatMap(option =>
  option.value === String(OTHER) ? [{ label: '饲料', value: String(FEED) }, option] : [option],
)

/** What the top class of a goods is called. */
export const classLabel = (goodsType?: number | null): string =>
  classButtons.find(({ value }) => value === String(goodsType))?.label ?? ''

export interface GoodsFilter {
  /** Value of a class button; empty for all. */
  goodsType: string
  detailType?: DetailType
  tag: string
}

export const noFilter: GoodsFilter = { goodsType: '', detailType: undefined, tag: '' }

export interface GoodsQuery extends GoodsFilter {
  /** Name or barcode. */
  goodsName: string
}

export const allGoods: GoodsQuery = { ...noFilter, goodsName: '' }

export const detailTypeOptions = (types: DetailType[], topClass: string): DetailType[] =>
  topClass ? types.filter(type => String(type.parentId) === topClass) : []

/** The tags of a detail type, of all detail types of a class, or simply all; each once, as first seen. */
export function tagOptions(tags: GoodsTag[], types: DetailType[], topClass: string, detailType?: DetailType): string[] {
  const labelsOf = (type: DetailType) => tags.filter(tag => tag.value === type.label).map(tag => tag.label)
  const labels = detailType
    ? labelsOf(detailType)
    : topClass && types.length > 0
      ? detailTypeOptions(types, topClass).flatMap(labelsOf)
      : tags.map(tag => tag.label)
  return [...new Set(labels)]
}
