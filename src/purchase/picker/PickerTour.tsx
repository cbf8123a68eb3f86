/** The purchase picker in the beginner's tour. */
import { useState } from 'react'
import { cartLabels } from '../../cart/Cart'
import { CartTour } from '../../cart/CartTour'
import { cartKeys } from '../../cart/keys'
import { wholeStep } from '../../cart/quantity'
import { open } from '../../core/navigation/address'
import { Signpost } from '../../ui/Guide'
import { uiKeys } from '../../ui/keys'
import { buy, type LineChange, lineFacts } from '../cart'
import { jinhuoShoppingCart } from '../cartTotals'
import { askPurchaseLine } from '../lineDialog'
import { onRow } from '../lineRules'
import type { PurchaseLine } from '../records'
import { tourGoods } from '../tourGoods'
import { CatalogueRow } from './CatalogueRow'

/** Tasks of the tour that the home page sends here, but that begin on a neighbour. */
const neighbours: Record<string, { label: string; page: string }> = {
  3: { label: '进货单据', page: 'jinhuo_jinhuodanju' },
  5: { label: '我要退货', page: 'jinhuo_wyth_ddsp' },
  9: { label: '新增商品', page: 'jinhuo_wyjh_tjjhsp' },
}

/**
 * Chooses by the task number in uiKeys.erpGuide: 3, 5 and 9 get a signpost to their neighbour
 * page, while no task or any other number starts the purchase tour here.
 */
export function PickerTour({ title }: { title: string }) {
  const neighbour = neighbours[uiKeys.erpGuide.get() ?? '']
  if (!neighbour) return <PurchaseTour title={title} />
  return <Signpost title={title} hint={`按此指示进入【${neighbour.label}】页面`} {...neighbour} />
}

/** Leads from the goods to the cart, and on to the supplier. */
function PurchaseTour({ title }: { title: string }) {
  // Held in this component only, not under purchaseKeys.categoryGWC, where the real picker keeps
  // its cart.
  const [lines, setLines] = useState<PurchaseLine[]>([])
  const count = lines[0]?.number

  const clearPickerCart = () => setLines([])
  // No change, as from a dialog that was given up, leaves the cart alone. A number of 0 empties
  // it, and any other number goes through buy.
  const put = (change?: LineChange) => change && setLines(change.number ? buy(lines, tourGoods, change) : [])
  // Before anything is bought the dialog starts from the tour goods with a count of 1.
  const edit = async () => put(await askPurchaseLine(lines[0] ?? { ...tourGoods, number: 1 }, onRow))
  function next() {
    // Hands the totals on before the page changes, cut to whole numbers: a total of 89.5 is stored
    // as 89.
    cartKeys.obj.set({ spsl: Math.trunc(Number(count)), money: Math.trunc(jinhuoShoppingCart(lines).TotalMoney) })
    open('jinhuo_wyjh_xzgys')
  }

  return (
    <CartTour
      title={title}
      cart={{ lines, labels: cartLabels, read: lineFacts, edit, del: clearPickerCart, clear: clearPickerCart, next }}
      hints={{
        goods: '点击商标名直接编辑进货数量\n点击加号也可以添加进货数量哦',
        next: '点击购物车也可以进行商品编辑哦\n按此指示进入【供应商】页面',
      }}
    >
      <CatalogueRow
        row={{ ...tourGoods, ...lines[0], morePackages: [], show: true }}
        count={count}
        picker={{
          step: (_, step) => put({ number: wholeStep(count, step) }),
          tanchukuang: edit,
          // Needed by the row's type but not called: morePackages is empty above, so CatalogueRow
          // draws no package button.
          pickGoodsPackage() {},
        }}
      />
    </CartTour>
  )
}
