/** The sale picker in the beginner's tour: one goods that exists on no server. */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { currentPage, open } from '../../core/address'
import { toMoney } from '../../core/money'
import { toast } from '../../core/tell'
import { Guided, TourPage } from '../../ui/Guide'
import { uiKeys } from '../../ui/keys'
import { saleKeys } from '../keys'
import { openLineDialog } from '../lineDialog'
import type { SaleProfile } from '../profile'
import { stepDown } from '../quantity'
import type { CartLine, PickerRow } from '../records'
import { cartTotal, putLine } from './cart'
import { CartBar, PickerCart } from './PickerCart'
import { StockRow } from './StockRow'
import './SalePicker.css'

const goods: PickerRow = {
  id: 'tour',
  baseGoodsId: 'tour',
  goodsName: 'test_product',
  specifications: '20.00克/瓶',
  packageUnit: '瓶',
  packageLevel: 1,
  baseGoodsCount: 1,
  specBigQuantity: 1,
  wareHouseId: '',
  goodsQuantity: 100,
  retailPrice: 30,
  memberPrice: 26,
  morePackages: [],
  canPack: false,
  show: true,
}

/** Tasks of the tour that the home page sends here, but that begin on a neighbour of the retail picker. */
const neighbours: Record<string, { title: string; page: string }> = {
  4: { title: '销售单据', page: 'xiaoshou_xiaoshoudanju' },
  6: { title: '销售单据', page: 'xiaoshou_xiaoshoudanju' },
  7: { title: '批发', page: 'xiaoshou_pifa_xzhp' },
}

export function PickerTour({ profile }: { profile: SaleProfile }) {
  const neighbour = neighbours[uiKeys.erpGuide.get() ?? '']
  if (!neighbour || neighbour.page === currentPage()) return <CartTour profile={profile} />
  return (
    <TourPage title={profile.title}>
      <Guided hint={`点击进入${neighbour.title}`}>
        <Button block size="large" onClick={() => open(neighbour.page)}>
          {neighbour.title}
        </Button>
      </Guided>
    </TourPage>
  )
}

/** Leads from the goods to the cart, and on to the buyer. */
function CartTour({ profile }: { profile: SaleProfile }) {
  const [cart, setCart] = useState<CartLine[]>([])
  const [isOpen, setOpen] = useState(false)
  const count = cart[0]?.selectCount

  const take = (selectCount: number) => setCart(selectCount > 0 ? putLine(cart, goods, { selectCount }) : [])
  const empty = () => {
    setCart([])
    setOpen(false)
  }
  async function edit() {
    const change = await openLineDialog(cart[0] ?? { ...goods, selectCount: 1 }, 'picker')
    if (change) setCart(putLine(cart, goods, change))
  }
  const picker = {
    increaseRowQuantity: () => take(Number(count ?? 0) + 1),
    decreaseRowQuantity: () => take(stepDown(count)),
    _tanchukuang: edit,
    edit,
    del: empty,
    confirmClearCart: empty,
    manuTransferGoods() {},
    pickGoodsPackage() {},
    submitRetailCart() {
      saleKeys.obj.set({ spsl: Number(count), money: toMoney(cartTotal(cart, profile.listPrice)) })
      open(profile.buyerPage)
    },
  }

  return (
    <TourPage title={profile.title}>
      <Guided hint={count === undefined ? '点击加号添加商品' : undefined}>
        <ul className="picker-tour">
          <StockRow row={goods} count={count} picker={picker} />
        </ul>
      </Guided>
      <Guided hint={count === undefined ? undefined : '点击下一步选择会员'}>
        {isOpen && <PickerCart {...{ cart, profile, picker }} />}
        <CartBar
          {...{ cart, profile, picker }}
          onOpen={() => (cart.length ? setOpen(!isOpen) : toast('没有添加任何商品'))}
        />
      </Guided>
    </TourPage>
  )
}
