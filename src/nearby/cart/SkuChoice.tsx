/*
 * Lets a buyer pick a package, ways and quantity of one goods and writes them to the server's
 * cart. The choice lives in one state object, while the subtotal is taken from the cart's lines
 * and so can lag behind it. A change of quantity is saved at once; a change of way is saved only
 * if the SKU is in the cart or on its way there. Turning to another SKU first asks the cart what
 * it holds of that one.
 */
import { Button } from 'antd-mobile'
import { useRef, useState } from 'react'
import { amountOf } from '../../cart/lines'
import { open } from '../../core/navigation/address'
import { success, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { GoodsCard } from '../../goods/GoodsCard'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { FieldLabel } from '../../ui/forms/Field'
import { Sheet } from '../../ui/Sheet'
import { useSubmit } from '../../ui/submit'
import { useEscape } from '../../ui/useKeys'
import { nearbyKeys } from '../keys'
import type { PeripheralCartLine, PeripheralGoods, PeripheralGoodsDetail, PeripheralSku } from '../records'
import { choiceOf, firstWays, offeredWays, type WayTexts } from './cartLines'
import { Quantity } from './Quantity'
import type { ServerCart } from './useServerCart'

/** A tapped goods with its first SKU, and the cart's line of that. */
export interface OpenedGoods {
  goods: PeripheralGoods
  detail: PeripheralGoodsDetail
  sku: PeripheralSku
  line: PeripheralCartLine | null
}

/** Which SKU of a goods is bought, how, and how many. Each step of the quantity is saved at once. */
export function SkuChoice({ opened, cart, onClose }: { opened: OpenedGoods; cart: ServerCart; onClose(): void }) {
  const { goods, detail } = opened
  const skus = detail.skuList ?? []
  // A line already in the cart decides quantity and ways; without one it starts at 1 with the
  // first ways offered.
  const [choice, setChoice] = useState({ sku: opened.sku, ...choiceOf(opened.line, firstWays(goods)) })
  const { sku, quantity } = choice
  // Found anew at each render, so it follows both the chosen SKU and the latest lines of the cart.
  const inCart = cart.lines.find(line => line.skuId === sku.id)
  const offered = offeredWays(goods)
  /** The last save, unless it failed: the cart does not show its SKU before the answer. */
  const saved = useRef<{ skuId: string }>()
  const { submit, pending } = useSubmit()
  useEscape(onClose)

  function save(edited: Partial<typeof choice> = {}) {
    // The edit is merged before the state is set, because the choice of this render stays as it
    // was and the request needs the new values.
    const next = { ...choice, ...edited }
    setChoice(next)
    const { goodsVersionString } = detail
    // The later parts win: quantity and ways come from the choice, the ids from SKU and goods.
    // Other fields of the spread are dropped when the cart builds its request.
    const line = { ...sku, ...next, skuId: sku.id, goodsId: detail.id, goodsVersionString }
    saved.current = line
    // The object itself is compared, not its SKU: if the save of 2 fails after 3 was tapped, the
    // mark belongs to 3 and must stay.
    return cart.save(line, () => {
      if (saved.current === line) saved.current = undefined
    })
  }

  /** Turns to another package of the goods, with what the cart holds of it. */
  async function clickSku(id: string) {
    // The reading waits its turn behind saves already sent, so it sees their result. If it finds 4
    // pieces, 4 is shown; if none, 1 with the ways chosen before.
    const line = await cart.lineOf(id)
    setChoice(before => ({ sku: skus.find(other => other.id === id)!, ...choiceOf(line, before) }))
  }

  // For a SKU that is not in the cart, a tap on a way must not put it there, so it changes just
  // the state.
  const chooseWay = (way: Partial<WayTexts>) =>
    inCart || saved.current?.skuId === sku.id ? save(way) : setChoice({ ...choice, ...way })

  /** Puts the choice into the cart. */
  async function addCar() {
    // A typed 0 gets here, since the stepper stops at 1 but the field does not.
    if (quantity === 0) return toast('请输入正确的数量')
    // Saves the total once more, so 3 pieces stay 3. A failed save throws, and the sheet then
    // stays open without the message of success.
    await save()
    success('已加入购物车')
    onClose()
  }

  function toGoodsDetail() {
    // Stored before the page opens, as the address carries no goods.
    nearbyKeys.peripheralWholesale_goodsDetail.set(detail)
    open('peripheralWholesale_goodsDetail')
  }

  return (
    <Sheet title="选择规格" onClose={onClose}>
      <div className="sku-choice">
        <GoodsCard goods={{ goodsName: detail.goodsName, minImgUrl: detail.goodsImages }}>
          <div className="price">￥{toThousands(sku.salePrice)}</div>
          {typeof sku.stockQuantity === 'number' && <div className="soft">库存 {sku.stockQuantity}</div>}
        </GoodsCard>
        <ChoiceButtons
          label="规格"
          wide
          options={skus.map(({ id, skuName }) => ({ value: id, label: words`${skuName}` }))}
          value={sku.id}
          onChange={clickSku}
        />
        <ChoiceButtons
          label="支付方式"
          options={offered.goodsPayType}
          value={choice.goodsPayType}
          onChange={goodsPayType => chooseWay({ goodsPayType })}
        />
        <ChoiceButtons
          label="配送方式"
          options={offered.goodsDeliveryType}
          value={choice.goodsDeliveryType}
          onChange={goodsDeliveryType => chooseWay({ goodsDeliveryType })}
        />
        {/* Not a `Field`: as a label, a tap on it would press its first button. */}
        <div className="field">
          <FieldLabel>数量</FieldLabel>
          <Quantity key={sku.id} name="购买" value={quantity} onChange={quantity => save({ quantity })} />
        </div>
        <p className="soft">
          购物车中 {inCart?.quantity ?? 0} 件，小计{' '}
          <span className="price">
            ￥{toThousands(amountOf({ price: inCart?.salePrice, count: inCart?.quantity }))}
          </span>
        </p>
      </div>
      <div className="page-buttons">
        <Button onClick={toGoodsDetail}>商品详情</Button>
        <Button color="primary" loading={pending} onClick={() => submit(addCar)}>
          加入购物车
        </Button>
      </div>
    </Sheet>
  )
}
