import { MenuTabs } from '../../account/MenuTabs'
import { open } from '../../core/address'
import { host } from '../../core/host'
import { confirm, success, toast } from '../../core/tell'
import { MoreMenu } from '../../ui/MoreMenu'
import { scrollToTop } from '../../ui/Page'
import { deleteLevel, deletionQuestion, theshelves } from '../goodsActions'
import { goodsKeys } from '../keys'
import {
  setUnifiedDiscount,
  setUniformDeposit,
  shelveAllZeroStockGoods,
  unshelveAllZeroStockGoods,
} from '../list/catalogueActions'
import { type CatalogueList, GoodsList, type GoodsRow } from '../list/GoodsList'
import { printGoodsLabel } from '../list/label'

const topLevel = (row: GoodsRow) => row.children?.[row.children.length - 1]

function openGoodsDetail(row: GoodsRow) {
  if (row.state !== 1) return toast('商品已下架')
  goodsKeys.goodsliststate.set(row)
  goodsKeys.wdspDetails.set(row)
  goodsKeys.dataDelId.set(topLevel(row)?.id ?? '')
  open('wodeshangpin_content', { id: row.id })
}

function openGoodsComment({ id, goodsName }: GoodsRow) {
  goodsKeys.comment.set({ id, goodsName })
  open('wdsp_addComment')
}

async function reprintGoodsLabel(row: GoodsRow) {
  if (!row.goodsCode || row.goodsCode === 'null') return toast('该商品暂无条码！')
  if (!(await confirm('确认补打该商品标签？', { title: '补打标签', ok: '确认' })) || !host()) return
  toast('打印中，请稍等。')
  printGoodsLabel(row)
}

async function showChange(list: CatalogueList, text: string) {
  success(text)
  scrollToTop()
  await list.reload()
}

/** Takes away the largest level; the last one is the goods. */
async function deleteGoodsRow(row: GoodsRow, list: CatalogueList) {
  const largest = topLevel(row) ?? row
  const question = deletionQuestion(row.goodsName, largest, largest !== row)
  if (!(await confirm(question, { title: '确定删除？', ok: '确认' }))) return
  await deleteLevel(largest.id, true)
  await showChange(list, '删除成功！')
}

async function shelveGoodsRow(row: GoodsRow, list: CatalogueList) {
  await theshelves(row.id, true)
  await showChange(list, '上架成功！')
}

async function unshelveGoodsRow(row: GoodsRow, list: CatalogueList) {
  await theshelves(row.id, false)
  await showChange(list, '下架成功！')
}

/** The store's goods. */
export default function MyGoods() {
  return (
    <GoodsList
      title="我的商品"
      tip="点击查看商品"
      onBack={() => open('index')}
      actions={list => (
        <MoreMenu
          actions={[
            { text: '统一折扣', onClick: setUnifiedDiscount },
            { text: '积分设置', onClick: () => open('integral_setUp') },
            ...(goodsKeys.yajinKg.get() && list.totalCount ? [{ text: '统一押金', onClick: setUniformDeposit }] : []),
            { text: '统一下架零库存商品', onClick: unshelveAllZeroStockGoods },
            { text: '统一上架零库存商品', onClick: shelveAllZeroStockGoods },
          ]}
        />
      )}
      foot={<MenuTabs of="R_ERP_1007" />}
      onOpen={openGoodsDetail}
      rowActions={(row, list) => [
        { text: '评论', color: 'weak', onClick: () => openGoodsComment(row) },
        { text: '标签补打', color: 'primary', onClick: () => reprintGoodsLabel(row) },
        { text: '删除', color: 'danger', onClick: () => deleteGoodsRow(row, list) },
        row.state === 1
          ? { text: '下架', color: 'warning', onClick: () => unshelveGoodsRow(row, list) }
          : { text: '上架', color: 'warning', onClick: () => shelveGoodsRow(row, list) },
      ]}
    />
  )
}
