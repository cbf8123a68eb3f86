/*
 * Shows the zero-price goods with the actions that fit each row. The row's state decides between
 * putting it on the shelf and taking it off, and the right to the crops decides whether it can be
 * deleted.
 */
import { MenuTabs } from '../../account/MenuTabs'
import { replace } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { catalogueSettings } from '../../goods/list/catalogueActions'
import { type CatalogueList, GoodsList, type GoodsRow } from '../../goods/list/GoodsList'
import {
  deleteGoodsRow,
  openGoodsComment,
  openGoodsDetail,
  reprintGoodsLabel,
  shelveGoodsRow,
  unshelveGoodsRow,
} from '../../goods/list/rowActions'
import type { Action } from '../../ui/choices/ActionButtons'
import { MoreMenu } from '../../ui/MoreMenu'
import { shelfRefusal } from '../goods/atCost'
import { zeroMarkupGoods } from '../goods/scope'
import { isHeadStore } from '../headStore'

/**
 * Larger packages must come off first: a row of level 1 is refused while a child of level 2 has
 * state 1, and goes through once that state differs. A row without children has nothing to wait
 * for.
 */
function unshelve(row: GoodsRow, list: CatalogueList) {
  const refusal = shelfRefusal(row, row.children ?? [])
  return refusal ? toast(refusal) : unshelveGoodsRow(row, list)
}

/**
 * Only state 1 offers the way off the shelf; any other value, even a missing one, offers the way
 * onto it.
 */
function rowActions(row: GoodsRow, list: CatalogueList): Action[] {
  const deletion: Action = { text: '删除', run: () => deleteGoodsRow(row, list) }
  return [
    { text: '评论', run: () => openGoodsComment(row) },
    { text: '标签补打', run: () => reprintGoodsLabel(row) },
    ...(isHeadStore() ? [deletion] : []),
    row.state === 1
      ? { text: '下架', run: () => unshelve(row, list) }
      : { text: '上架', run: () => shelveGoodsRow(row, list) },
  ]
}

/** The goods that the store sells for what they cost. */
export default () => (
  <GoodsList
    title="零差价商品"
    tip="点击查看商品"
    scope={zeroMarkupGoods}
    onBack={() => replace('index')}
    actions={list => <MoreMenu actions={catalogueSettings(list)} />}
    foot={<MenuTabs of="R_ERP_1007" />}
    onOpen={row => openGoodsDetail('zeroPriceGoods_content', row)}
    rowActions={rowActions}
  />
)
