/*
 * Draws the cart of the picker in two parts, the list of lines and the bar with count and total.
 * Neither keeps state: the cart comes in as a prop, and taps go out through `picker` or `onOpen`,
 * so a change shows once the parent passes a new cart. The unit price, the line amount and the
 * total are all worked out from the profile's `listPrice`, which keeps them on the same price.
 */
import { Badge, Button } from 'antd-mobile'
import { ShopbagOutline } from 'antd-mobile-icons'
import { toThousands } from '../../core/money'
import { lineAmount } from '../lineAmount'
import type { SaleProfile } from '../profile'
import type { CartLine } from '../records'
import { cartTotal } from './cart'

interface Props {
  cart: CartLine[]
  profile: SaleProfile
  /**
   * Just the functions that the two parts call, so any object that has them will do. Each part
   * uses some of them, but both take the same props.
   */
  picker: {
    edit(line: CartLine): void
    del(line: CartLine): void
    confirmClearCart(): void
    submitRetailCart(): void
  }
}

/** The lines of the cart, in the order in which they were added. */
export const PickerCart = ({ cart, profile: { listPrice }, picker }: Props) => (
  <section className="picker-cart" aria-label="购物车">
    <header>
      <b>已选商品</b>
      {cart.length > 0 && (
        <Button size="small" fill="none" onClick={picker.confirmClearCart}>
          清空
        </Button>
      )}
    </header>
    {cart.length === 0 && <p className="soft">点击商品右侧的加号，加入购物车</p>}
    <ul>
      {cart.map(line => (
        <li key={line.id}>
          <div className="picker-cart-name">
            {line.goodsName}
            <span className="soft">（{line.specifications}）</span>
          </div>
          <div className="soft number">
            {toThousands(line[listPrice])}元/{line.packageUnit} × {Number(line.selectCount)}
            {line.packageUnit}
          </div>
          <div className="picker-cart-foot">
            <span className="price">￥{toThousands(lineAmount(line, listPrice))}</span>
            <Button size="small" fill="none" color="primary" onClick={() => picker.edit(line)}>
              编辑
            </Button>
            <Button size="small" fill="none" onClick={() => picker.del(line)}>
              删除
            </Button>
          </div>
        </li>
      ))}
    </ul>
  </section>
)

/** Count and total, always in sight, and the way on. */
export function CartBar({ cart, profile, picker, onOpen }: Props & { onOpen?(): void }) {
  // Serves as the label and as the key of the bag: a different text makes React mount the bag
  // anew, which starts its animation again. An empty cart gives the badge null rather than 0,
  // because 0 would be drawn as a number, and it disables 下一步.
  const total = toThousands(cartTotal(cart, profile.listPrice))
  return (
    <div className="cart-bar">
      <button type="button" className="cart-bar-total" aria-label="查看购物车" onClick={onOpen}>
        {/* A new key at each change shakes the bag. */}
        <span key={total} className={cart.length ? 'cart-bar-bag shaken' : 'cart-bar-bag'}>
          <Badge content={cart.length || null}>
            <ShopbagOutline />
          </Badge>
        </span>
        <span className="price">￥{total}</span>
      </button>
      <Button color="primary" size="large" disabled={cart.length === 0} onClick={picker.submitRetailCart}>
        下一步
      </Button>
    </div>
  )
}
