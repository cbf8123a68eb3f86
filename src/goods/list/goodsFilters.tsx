/*
 * Builds the filter panel's rows for class, detail type and tag from the draft, the choices not
 * yet confirmed. The three narrow from the top down, so a change in one row clears the rows below
 * it. Otherwise a tag could stay chosen that the new class does not offer.
 */
import { asOptions, withCurrent } from '../../ui/choices/options'
import { Select } from '../../ui/forms/Field'
import { buttonsFilter, type Filter, selectFilter } from '../../ui/lists/filters'
import type { FilterLists } from '../classes'
import { classButtons, detailTypeOptions, type GoodsFilter, tagOptions } from './filters'

export const classFilter = (options = classButtons) =>
  buttonsFilter<GoodsFilter>({
    label: '商品类型',
    field: 'goodsType',
    options,
    clears: { detailType: undefined, tag: '' },
  })

/** Class, detail type and tag as rows of the filter panel; each offers what the draft of those before it leaves. */
export function goodsFilters(
  draft: GoodsFilter,
  { types = [], tags = [] }: FilterLists,
  classes = classButtons,
): Filter<GoodsFilter>[] {
  // Empty as long as no class is chosen, since a detail type is offered only under its class.
  const detailTypes = detailTypeOptions(types, draft.goodsType)
  const labels = tagOptions(tags, types, draft.goodsType, draft.detailType)
  return [
    classFilter(classes),
    {
      label: '详细类型',
      // The empty value matches no type, so find gives undefined and the choice is taken back.
      control: ({ detailType }, choose) => (
        <Select
          aria-label="详细类型"
          placeholder={detailTypes.length ? '-请选择详细类型-' : '-暂无详细类型-'}
          // A scan drops the class and keeps this.
          options={withCurrent(detailTypes, detailType?.value ?? '', detailType?.label)}
          value={detailType?.value ?? ''}
          onChange={value => choose({ tag: '', detailType: detailTypes.find(type => type.value === value) })}
        />
      ),
      // Falls to undefined when no type is chosen.
      inForce: ({ detailType }) => detailType?.label,
    },
    selectFilter<GoodsFilter>({
      label: '商品标签',
      field: 'tag',
      noun: '标签',
      placeholder: labels.length ? '-请选择商品标签-' : '-暂无商品标签-',
      options: asOptions(labels),
    }),
  ]
}
