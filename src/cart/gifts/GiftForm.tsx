import { Button } from 'antd-mobile'
import { RightOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { back, getUrlParam, keepArguments } from '../../core/navigation/address'
import type { Entry } from '../../core/storage/keyForms'
import { alert } from '../../core/tell'
import { decimal, toThousands } from '../../core/values/money'
import { defaultWarehouse, getCKList } from '../../stock/warehouses'
import { Field } from '../../ui/forms/Field'
import { FormFrame } from '../../ui/forms/FormPage'
import { cartKeys } from '../keys'
import type { Count, GiftLine } from '../records'
import { freeStock, giftCount, mergeGift, type Taken } from './gifts'
import './GiftForm.css'
import { isNoCount } from '../../stock/typedLine'
import { NumberInput } from '../../ui/forms/NumberInput'

interface Props {
  cart: Taken[]
  /** Where the gifts of that cart are kept. */
  giftsKey: Entry<GiftLine[]>
  /** A sale takes its gifts from the stock; a purchase brings them along. */
  fromStock: boolean
  /** Said of a count that is empty or 0. */
  noCountText: string
  /** Opens the page of the `GiftGoods`. */
  chooseGoods(wareHouseId: string | undefined): void
  /** How the count of a goods given twice is kept; as a number unless said here. */
  keepSum?(sum: string): Count
}

/** Gives goods away with the cart line that the address names as `id`. */
export function GiftForm({ cart, giftsKey, fromStock, noCountText, chooseGoods, keepSum }: Props) {
  const [goods] = useState(cartKeys.addZengPing.get)
  const [count, setCount] = useState(getUrlParam('count') ?? '')
  const gifts = giftsKey.get() ?? []
  const free = goods && freeStock(goods, cart, gifts)

  function leave() {
    cartKeys.addZengPing.remove()
    back()
  }

  /** On a slow line the order was left before it knew its warehouse. */
  async function choose() {
    const wareHouseId = getUrlParam('wareHouseId') ?? (defaultWarehouse() ?? defaultWarehouse(await getCKList()))?.id
    keepArguments({ count })
    chooseGoods(wareHouseId)
  }

  function give() {
    if (isNoCount(count)) return alert(noCountText)
    if (fromStock && decimal(count).gt(free ?? 0)) return alert('商品库存不足')
    if (!goods) return alert('请选择赠品')
    giftsKey.set(mergeGift(gifts, goods, getUrlParam('id') ?? '', giftCount(count), keepSum))
    leave()
  }

  return (
    <FormFrame
      title="添加赠品"
      onBack={leave}
      foot={
        <div className="page-buttons">
          <Button block color="primary" size="large" onClick={give}>
            确定
          </Button>
        </div>
      }
    >
      <div className="cards narrow">
        <button type="button" className="card gift-goods" onClick={choose}>
          <span className="ends">
            {goods ? (
              <span>
                <b>{goods.goodsName}</b> <span className="soft">{goods.specifications}</span>
              </span>
            ) : (
              <span className="soft">请选择赠品</span>
            )}
            <RightOutline />
          </span>
        </button>
        <section className="card">
          {goods && (
            <>
              <Field label="库存">
                <span className="number">
                  {free}
                  {goods.packageUnit}
                </span>
              </Field>
              <Field label="零售价">
                <span className="number">{toThousands(goods.retailPrice)}元</span>
              </Field>
            </>
          )}
          <Field label="数量">
            <NumberInput
              autoFocus={Boolean(goods)}
              placeholder="请输入赠品数量"
              decimals={Infinity}
              signed
              value={count}
              onChange={setCount}
              onEnterPress={give}
            />
          </Field>
        </section>
      </div>
    </FormFrame>
  )
}
