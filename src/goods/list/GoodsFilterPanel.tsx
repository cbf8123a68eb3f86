/*
 * Draws the filter popup of a goods list as a controlled form: `filter` comes from the parent, and
 * each choice hands back a complete new filter. Choices depend on each other from the top down. A
 * new class drops both detail type and tag, and a new detail type drops the tag, so no choice
 * outlives the one it was made under. Editing does not load anything; the parent does that on
 * confirmation.
 */
import { Button, Popup } from 'antd-mobile'
import type { ReactNode } from 'react'
import { ChoiceButtons } from '../../ui/ChoiceButtons'
import { Select } from '../../ui/Field'
import { asOptions, type Option } from '../../ui/options'
import { useEscape } from '../../ui/useKeys'
import type { FilterLists } from '../classes'
import { classButtons, detailTypeOptions, type GoodsFilter, tagOptions } from './filters'
import '../../ui/FilterBar.css'

interface Props {
  visible: boolean
  onClose(): void
  filter: GoodsFilter
  /**
   * Gets the whole filter, not just the edited field, so the parent has to replace its own and not
   * merge. After a change of class `detailType` is absent, and a merge would keep the old one.
   */
  onChange(filter: GoodsFilter): void
  /** The detail types and tags to choose from; without them there is only the class. */
  lists?: FilterLists
  /**
   * Falls back to `classButtons` when the list at hand brings no classes of its own.
   */
  classes?: Option[]
  /** Further rows of the list at hand, each a `FilterRow`. */
  children?: ReactNode
  /**
   * Only reports the tap; the panel neither clears the filter nor closes itself.
   */
  onReset(): void
  /** The only one that loads the list again. */
  onConfirm(): void
}

/** Narrows a goods list by class, detail type and tag. */
export function GoodsFilterPanel({ filter, onChange, lists, classes = classButtons, ...panel }: Props) {
  // Escape shares its handler with a tap on the mask.
  useEscape(panel.onClose, panel.visible)
  // Either list may be absent. Empty ones stand in, so the options below can be worked out even
  // when their rows are not drawn.
  const { types = [], tags = [] } = lists ?? {}
  const detailTypes = detailTypeOptions(types, filter.goodsType)
  // Depends on class and detail type alike, which is why a change of either empties the tag.
  const labels = tagOptions(tags, types, filter.goodsType, filter.detailType)
  return (
    <Popup visible={panel.visible} position="top" onMaskClick={panel.onClose} bodyClassName="filter-panel">
      <FilterRow label="商品类型">
        <ChoiceButtons
          options={classes}
          value={filter.goodsType}
          onChange={goodsType => onChange({ goodsType, tag: '' })}
        />
      </FilterRow>
      <div className="filter-rows">
        {lists && (
          <>
            <FilterRow label="详细类型">
              <Select
                aria-label="详细类型"
                placeholder={detailTypes.length ? '-请选择详细类型-' : '-暂无详细类型-'}
                options={detailTypes}
                value={filter.detailType?.value ?? ''}
                onChange={value =>
                  onChange({ ...filter, tag: '', detailType: detailTypes.find(type => type.value === value) })
                }
              />
            </FilterRow>
            <FilterRow label="商品标签">
              <Select
                aria-label="商品标签"
                placeholder={labels.length ? '-请选择商品标签-' : '-暂无商品标签-'}
                options={asOptions(labels)}
                value={filter.tag}
                onChange={tag => onChange({ ...filter, tag })}
              />
            </FilterRow>
          </>
        )}
        {panel.children}
      </div>
      <div className="filter-buttons">
        <Button onClick={panel.onReset}>重 置</Button>
        <Button color="primary" onClick={panel.onConfirm}>
          查 询
        </Button>
      </div>
    </Popup>
  )
}

/** A label with its control; buttons want the whole width. */
export const FilterRow = ({ label, wide, children }: { label: string; wide?: boolean; children: ReactNode }) => (
  <div className={`filter-row ${wide ? 'wide' : ''}`}>
    <div className="soft">{label}</div>
    {children}
  </div>
)
