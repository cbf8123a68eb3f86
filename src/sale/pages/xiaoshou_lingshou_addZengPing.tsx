import { Button } from 'antd-mobile'
import { RightOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { back, getUrlParam, open } from '../../core/address'
import { clearNoNum, decimal, toThousands } from '../../core/money'
import { alert } from '../../core/tell'
import { defaultWarehouse } from '../../stock/warehouses'
import { AmountInput } from '../../ui/AmountInput'
import { Field } from '../../ui/Field'
import { uiKeys } from '../../ui/keys'
import { Page } from '../../ui/Page'
import { freeStock, giftCount, mergeGift } from '../checkout/gifts'
import { GiftFormTour } from '../checkout/RetailTour'
import { saleKeys } from '../keys'
import './xiaoshou_lingshou_addZengPing.css'

export default () => (uiKeys.isGuide.get() ? <GiftFormTour /> : <GiftForm />)

/** Gives goods away with a line of the cart. */
function GiftForm() {
  const purchase = getUrlParam('purchase')
  const wareHouseId = getUrlParam('wareHouseId') ?? defaultWarehouse()?.id
  const [goods] = useState(saleKeys.addZengPing.get)
  const [count, setCount] = useState('')
  const gifts = saleKeys.xs_ls_zp.get() ?? []
  const cart = (purchase ? saleKeys.categoryGWC : saleKeys.xs_ls_gwc).get() ?? []
  const free = goods && freeStock(goods, cart, gifts)

  function leave() {
    saleKeys.addZengPing.remove()
    back()
  }

  function give() {
    if (!goods) return
    if (!decimal(count).gt(0)) return alert('请输入正确的赠品数量')
    if (!purchase && decimal(count).gt(free ?? 0)) return alert('商品库存不足')
    saleKeys.xs_ls_zp.set(mergeGift(gifts, goods, getUrlParam('id') ?? '', giftCount(count)))
    leave()
  }

  return (
    <Page
      title="添加赠品"
      onBack={leave}
      foot={
        <div className="page-buttons">
          <Button block color="primary" size="large" disabled={!goods} onClick={give}>
            确定
          </Button>
        </div>
      }
    >
      <div className="gift-form">
        <button
          type="button"
          className="card gift-goods"
          onClick={() => open('xiaoshou_lingshou_addZengPing_list', { wareHouseId, purchase })}
        >
          {goods ? (
            <span>
              <b>{goods.goodsName}</b> <span className="soft">{goods.specifications}</span>
            </span>
          ) : (
            <span className="soft">请选择赠品</span>
          )}
          <RightOutline />
        </button>
        {goods && (
          <section className="card">
            <Field label="库存">
              <span className="number">
                {free}
                {goods.packageUnit}
              </span>
            </Field>
            <Field label="零售价">
              <span className="number">{toThousands(goods.retailPrice)}元</span>
            </Field>
            <Field label="数量">
              <AmountInput
                autoFocus
                aria-label="数量"
                placeholder="请输入赠品数量"
                rule={typed => clearNoNum(typed, 3)}
                value={count}
                onChange={setCount}
                onEnterPress={give}
              />
            </Field>
          </section>
        )}
      </div>
    </Page>
  )
}
