/** A month's sales summed by goods, as a file in the object storage. */
import type { GoodsLedgerExportRequest } from '../../../src/documents/records'
import type { ErpCall } from '../../erp'
import { keepTable } from '../../ledger/files'
import { soldGoods } from '../../ledger/takings'
import { refuse } from '../../refuse'

/**
 * The columns serve twice: as heads of the preview and as keys into the cells of goodsLedgerFile.
 * A name that is no key there would leave its column without values.
 */
const templates = [
  { id: 1, name: '通用台账', isIsFold100: false, columns: ['商品名称', '规格', '销售数量', '销售金额'] },
  { id: 2, name: '农药经营台账', isIsFold100: true, columns: ['商品名称', '登记证号', '规格', '销售数量'] },
]

/**
 * A text kept under a name already in use replaces the earlier one.
 */
function keep({ world, origin }: ErpCall, name: string, type: string, text: string) {
  world.objects.set(name, { type, body: Buffer.from(text) })
  return `${origin}/demo/bucket/${name}`
}

function preview(columns: string[]) {
  // Columns are 80 wide, so the heads start at 12, 92, 172 and 252. The grid and the width of 320
  // are drawn for four columns; a fifth head would start at 332, outside the picture.
  const heads = columns.map((column, place) => `<text x="${place * 80 + 12}" y="20" font-size="14">${column}</text>`)
  const grid = '<path d="M0 30H320M0 60H320M80 0V90M160 0V90M240 0V90" stroke="#ccc"/>'
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 90" style="background:#fff">${grid}${heads.join('')}</svg>`
}

/**
 * Each listing writes the previews anew under the same names, so they do not pile up.
 */
export const goodsLedgerTemplates = (call: ErpCall) =>
  templates.map(({ columns, ...template }) => ({
    ...template,
    imgUrl: keep(call, `ledgers/template-${template.id}.svg`, 'image/svg+xml', preview(columns)),
  }))

export function goodsLedgerFile(call: ErpCall<GoodsLedgerExportRequest>) {
  const { world, user, body } = call
  const { columns } = templates.find(({ id }) => id === body.templateId) ?? refuse('模板不存在')
  const month = `${body.year}-${body.month}`
  const period = { startTime: `${month}-01`, endTime: `${month}-31` }
  const sold = soldGoods(world, user.storeId, period)
  // Refused before any file is kept, so an empty month leaves nothing in the storage.
  if (sold.length === 0) refuse('该月没有销售记录')
  const rows = sold.map(({ goods, count, amount }) => {
    const cells: Record<string, unknown> = {
      商品名称: goods.goodsName,
      登记证号: goods.registerNumber,
      规格: goods.specifications,
      销售数量: count,
      销售金额: amount,
    }
    // The template decides which cells appear and in what order, matching the heads in the first
    // row.
    return columns.map(column => cells[column])
  })
  const name = `ledgers/${world.newId(`${month}-`)}.csv`
  keepTable(world, name, [columns, ...rows])
  return `${call.origin}/demo/bucket/${name}`
}
