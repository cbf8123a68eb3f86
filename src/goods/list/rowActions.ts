/** What a list of the store's goods does to one of its rows. */
import { host } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { showAnew } from '../../core/servers/server'
import { confirm, success, toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { scrollToTop } from '../../ui/Page'
import { deleteLevel, deletionQuestion, theshelves } from '../goodsActions'
import { goodsTitle } from '../goodsTitle'
import { goodsKeys } from '../keys'
import type { CatalogueList, GoodsRow } from './GoodsList'
import { printGoodsLabel } from './label'

/**
 * The last child counts as the largest level. Undefined when the row has no children or an empty
 * list of them.
 */
const topLevel = (row: GoodsRow) => row.children?.[row.children.length - 1]

/**
 * The detail page finds the row through these keys, so they are set before it opens. Goods that
 * are off the shelf are refused.
 */
export function openGoodsDetail(page: string, row: GoodsRow) {
  if (row.state !== 1) return toast('商品已下架')
  goodsKeys.goodsliststate.set(row)
  goodsKeys.wdspDetails.set(row)
  // The id of the largest level, or empty text for a row without children.
  goodsKeys.dataDelId.set(topLevel(row)?.id ?? '')
  open(page, { id: row.id })
}

export function openGoodsComment({ id, goodsName }: GoodsRow) {
  goodsKeys.comment.set({ id, goodsName })
  open('wdsp_addComment')
}

export async function reprintGoodsLabel(row: GoodsRow) {
  // The code can also arrive as the text 'null', which is truthy and would otherwise be printed.
  if (!row.goodsCode || row.goodsCode === 'null') return toast('该商品暂无条码！')
  if (!(await confirm(words`确认补打该商品标签？（${row.goodsName}）`, { title: '补打标签', ok: '确认' }))) return
  // Without a host nothing can print, so the message that printing has begun must not appear.
  if (!host()) return
  toast('打印中，请稍等。')
  printGoodsLabel(row)
}

/**
 * Takes a request that is already running, and brings the list up to date once it is done.
 */
async function showChange(change: Promise<unknown>, list: CatalogueList, text: string) {
  await change.catch(showAnew(list.reload))
  success(text)
  scrollToTop()
  await list.reload()
}

/** Takes away the largest level; the last one is the goods. */
export async function deleteGoodsRow(row: GoodsRow, list: CatalogueList) {
  // With the children bottle, box and case the case goes first; a row without children goes
  // itself. The question is told which of the two it is.
  const largest = topLevel(row) ?? row
  const question = deletionQuestion(row.goodsName, largest, largest !== row)
  if (!(await confirm(question, { title: '确定删除？', ok: '确认', destroys: true }))) return
  const title = goodsTitle(row.goodsName, largest.specPackage)
  await showChange(deleteLevel(largest.id, true, title), list, '删除成功！')
}

export const shelveGoodsRow = (row: GoodsRow, list: CatalogueList) =>
  showChange(theshelves(row.id, true), list, '上架成功！')

export const unshelveGoodsRow = (row: GoodsRow, list: CatalogueList) =>
  showChange(theshelves(row.id, false), list, '下架成功！')
