import { MenuTabs } from '../../account/MenuTabs'
import { open } from '../../core/address'
import { host } from '../../core/host'
import { kept, session } from '../../core/keys'
import { $http } from '../../core/server'
import { confirm, lostMsg, success, toast } from '../../core/tell'
import { MenuButton } from '../../ui/MenuButton'
import { scrollToTop } from '../../ui/Page'
import type { PagedListModel } from '../../ui/usePagedList'
import { setUnifiedDiscount, setUniformDeposit, shelveZeroStockGoods } from '../catalogueActions'
import { deletionQuestion } from '../deletion'
import { GoodsList, type GoodsRow } from '../GoodsList'
import { printGoodsLabel } from '../label'

const largestLevelId = (row: GoodsRow) => row.children?.[row.children.length - 1]?.id ?? ''

function openGoodsDetail(row: GoodsRow) {
  if (row.state !== 1) return toast('商品已下架')
  kept.goodsliststate.set(row)
  kept.wdspDetails.set(row)
  session.dataDelId.set(largestLevelId(row))
  open('wodeshangpin_content', { id: row.id })
}

function openGoodsComment({ id, goodsName }: GoodsRow) {
  kept.comment.set({ id, goodsName })
  open('wdsp_addComment')
}

async function reprintGoodsLabel(row: GoodsRow) {
  if (!row.goodsCode || row.goodsCode === 'null') return toast('该商品暂无条码！')
  if (!(await confirm('确认补打该商品标签？', { title: '补打标签', ok: '确认' })) || !host()) return
  toast('打印中，请稍等。')
  printGoodsLabel(row)
}

type List = PagedListModel<GoodsRow>

async function changeRow(list: List, request: { url: string; data?: object }, text: string) {
  await $http({ ...request, loading: 'covered', lostMsg })
  success(text)
  scrollToTop()
  await list.reload()
}

/** Takes away the largest level; the last one is the goods. */
async function deleteGoodsRow(row: GoodsRow, list: List) {
  const largest = largestLevelId(row)
  if (!(await confirm(deletionQuestion(largest !== ''), { title: '确定删除？', ok: '确认' }))) return
  await changeRow(list, { url: `/Api/Goods/Del?id=${largest || row.id}` }, '删除成功！')
}

const shelveGoodsRow = (row: GoodsRow, list: List, shelves: boolean) =>
  changeRow(
    list,
    { url: '/Api/Goods/GoodsShelves', data: { id: row.id, shelves } },
    shelves ? '上架成功！' : '下架成功！',
  )

/** The store's goods. */
export default function MyGoods() {
  return (
    <GoodsList
      title="我的商品"
      tip="点击查看商品"
      onBack={() => open('index')}
      actions={list => (
        <MenuButton
          actions={[
            { text: '统一折扣', onClick: setUnifiedDiscount },
            { text: '积分设置', onClick: () => open('integral_setUp') },
            ...(kept.yajinKg.get() && list.state().rows.length > 0
              ? [{ text: '统一押金', onClick: setUniformDeposit }]
              : []),
            { text: '统一下架零库存商品', onClick: () => shelveZeroStockGoods(false) },
            { text: '统一上架零库存商品', onClick: () => shelveZeroStockGoods(true) },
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
          ? { text: '下架', color: 'warning', onClick: () => shelveGoodsRow(row, list, false) }
          : { text: '上架', color: 'warning', onClick: () => shelveGoodsRow(row, list, true) },
      ]}
    />
  )
}
