/*
 * Puts together the store's own goods page from the shared list, the catalogue-wide actions and
 * the row actions. Row actions that change goods receive the list, so that they can reload it in
 * place, while the catalogue-wide ones reload the whole page.
 */
import { MenuTabs } from '../../account/MenuTabs'
import { replace } from '../../core/navigation/address'
import { MoreMenu } from '../../ui/MoreMenu'
import { catalogueSettings, shelveAllZeroStockGoods, unshelveAllZeroStockGoods } from '../list/catalogueActions'
import { GoodsList } from '../list/GoodsList'
import {
  deleteGoodsRow,
  openGoodsComment,
  openGoodsDetail,
  reprintGoodsLabel,
  shelveGoodsRow,
  unshelveGoodsRow,
} from '../list/rowActions'

/** The store's goods. */
export default function MyGoods() {
  // The menu gets the list because the deposit entry depends on its totalCount. A row in state 1
  // is on the shelf and offers taking it off; any other state offers putting it on.
  return (
    <GoodsList
      title="我的商品"
      tip="点击查看商品"
      onBack={() => replace('index')}
      actions={list => (
        <MoreMenu
          actions={[
            ...catalogueSettings(list),
            { text: '统一下架零库存商品', onClick: unshelveAllZeroStockGoods },
            { text: '统一上架零库存商品', onClick: shelveAllZeroStockGoods },
          ]}
        />
      )}
      foot={<MenuTabs of="R_ERP_1007" />}
      onOpen={row => openGoodsDetail('wodeshangpin_content', row)}
      rowActions={(row, list) => [
        { text: '评论', run: () => openGoodsComment(row) },
        { text: '标签补打', run: () => reprintGoodsLabel(row) },
        { text: '删除', run: () => deleteGoodsRow(row, list) },
        row.state === 1
          ? { text: '下架', run: () => unshelveGoodsRow(row, list) }
          : { text: '上架', run: () => shelveGoodsRow(row, list) },
      ]}
    />
  )
}
