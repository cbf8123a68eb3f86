/*
 * Shows one stock line in full and starts counting, the minimum setting and packing from it. The
 * outer component owns the row and keeps it twice, in state for the screen and in
 * `stockKeys.hpkcSelectData` for the packing screen. The inner one only reads it and reports each
 * change through `onChange`, which writes both copies. Counting, setting and packing all run
 * through the same `submit`, whose `pending` disables the buttons at the foot.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { useCostRight } from '../../account/branches'
import { checkMenuPermission } from '../../account/menu'
import { getUrlParam, open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg, success, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { GoodsPicture } from '../../goods/GoodsCard'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MoreMenu } from '../../ui/MoreMenu'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { askWholeNumber } from '../counts/askWholeNumber'
import { refusedInDetail } from '../counts/counting'
import { takeStock } from '../counts/stocktaking'
import { stockKeys } from '../keys'
import type { StockListRow } from '../records'
import './huopinkucun_content.css'

/** The line that was opened in the stock list, as the packing screen finds it too. */
export default function StockDetailPage() {
  // The stored row counts on the first render only; later changes to the key don't reach this
  // state by themselves.
  const [row, setRow] = useState(stockKeys.hpkcSelectData.get())
  // Both writes are needed: without the first the packing screen would start from old figures,
  // without the second this page would go on showing them.
  const show = (changed: StockListRow) => {
    stockKeys.hpkcSelectData.set(changed)
    setRow(changed)
  }
  // With nothing stored there is no goods to ask for, so the page shows an empty picture and sends
  // no request.
  if (row) return <StockDetail row={row} onChange={show} />
  return (
    <Page title="库存详情">
      <EmptyPicture />
    </Page>
  )
}

function StockDetail({ row, onChange }: { row: StockListRow; onChange(row: StockListRow): void }) {
  const showsCost = useCostRight()
  const { submit, pending } = useSubmit()
  // The presence of the parameter decides, not its value: anything but null counts as a branch and
  // hides the menu.
  const isBranch = getUrlParam('branchStoreId') !== null
  // The list may have been narrowed to it: then its stock is all that the figures count.
  const place = stockKeys.CKList.get()?.find(({ id }) => id === row.wareHouseId)
  // Decides whether the count button appears at all. Zero-price goods without the permission give
  // false, other goods give true without a look at the permission.
  const mayCount = !row.isZeroPriceGoods || checkMenuPermission('/branchManage')

  const count = () =>
    takeStock(row, {
      // This `place` is the warehouse that the dialog is labelling and hides the outer `place`,
      // which is the one the list was narrowed to.
      warehouseLabel: place => words`${place.wareHouseName}　库存： ${place.goodsQuantity}${row.packageUnit}`,
      refusal: refusedInDetail,
      onChange,
    })

  async function setMinimum() {
    // The id is written into the address by hand, so it is encoded; a sign such as & in it would
    // otherwise begin a new parameter.
    const url = `/Api/Goods/EditGoodsMinNumber?id=${encodeURIComponent(row.goodsId)}`
    const minNumber = await askWholeNumber({
      title: '库存预警',
      label: '最小库存：',
      value: String(row.minNumber ?? ''),
      save: typed => $http({ url: `${url}&minNumber=${typed}`, lostMsg }),
    })
    if (minNumber === undefined) return
    // The new minimum is put into a copy of the row, so the page shows it without asking the
    // server again.
    onChange({ ...row, minNumber })
    success('设置成功')
  }

  /** Packing needs some stock at any level of the goods. Where many goods have a like name, it may stand beyond the first lines. */
  async function pack() {
    const { storeId, goodsName, goodsType, goodsCategoryCode } = row
    // Used for the request and for the test below; the two must agree, or the test could not tell
    // whether all lines were seen.
    const pageSize = 10
    const { data, totalCount } = await $http<StockListRow[] | null>({
      url: '/api/GoodsStock/StoreList',
      data: {
        wareHouseId: '',
        storeId,
        goodsName,
        goodsType,
        goodsCategoryCode,
        earlyWarningState: 0,
        pageIndex: 1,
        pageSize,
      },
      loading: 'covered',
    })
    // A quantity of 0, null or no number at all counts as no stock. When `data` is null the result
    // is undefined, which the next line treats in the same way.
    const hasStock = data?.some(line => Number(line.goodsQuantity))
    // Refuses only when all matches were seen. With 8 matches and no stock among them packing is
    // refused; with 23 only the first 10 were looked at, so the user may go on.
    if (!hasStock && Number(totalCount ?? 0) <= pageSize) return toast('该商品没有库存，不能进行拆包打包！')
    open('huopinkucun_dabaochaibao', { id: row.goodsId })
  }

  // The foot is left out when neither button applies. The cost and stock value lines are shown
  // only with the cost right.
  return (
    <Page
      title="库存详情"
      actions={
        !isBranch && (
          <MoreMenu
            actions={[
              { text: '盘点记录', onClick: () => open('huopinkucun_shangpinpandianjilu', { id: row.goodsId }) },
              { text: '预警设置', onClick: () => submit(setMinimum) },
            ]}
          />
        )
      }
      foot={
        (mayCount || row.multipleUnit) && (
          <div className="page-buttons">
            {mayCount && (
              <Button disabled={pending} onClick={() => submit(count)}>
                库存盘点
              </Button>
            )}
            {row.multipleUnit && (
              <Button color="primary" disabled={pending} onClick={() => submit(pack)}>
                打包/拆包
              </Button>
            )}
          </div>
        )
      }
    >
      <Details
        lines={[
          ['商标名', row.goodsName],
          ['商品分类', row.goodsTypeName],
          ['分类标签', row.goodsClassLabel || '--'],
          ['商品类型', row.goodsCategoryName || '--'],
          ['规格/包装', row.specifications],
          ['登记证号', row.registerNumber || '--'],
          showsCost && ['成本', `${toThousands(row.costPrice)} 元`],
          ['当前库存', words`${row.goodsQuantity} ${row.packageUnit}${place && words`（${place.warehouseName}）`}`],
          showsCost && ['库存金额', `${toThousands(row.goodsPrice)} 元`],
          ['最小预警库存', row.minNumber],
          ['盘点次数', row.goodsInventoryQuantity],
          ['商品图片', <GoodsPicture key="picture" address={row.maxImgUrl} />],
        ]}
      />
    </Page>
  )
}
