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

export interface GoodsFilter {
  /** Value of a class button; empty for all. */
  goodsType: string
  detailType?: DetailType
  tag: string
}

export const noFilter: GoodsFilter = { goodsType: '', tag: '' }

/** The class buttons of catalogue and stock. */
export const classButtons = [
  { label: '全部', value: '' },
  { label: '农药', value: '1' },
  { label: '种子', value: '3' },
  { label: '农肥', value: '4' },
  { label: '兽药', value: '2' },
  { label: '其他', value: '9' },
]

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
