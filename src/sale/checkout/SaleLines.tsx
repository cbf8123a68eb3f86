import { Button } from 'antd-mobile'
import { DeleteOutline, EditSOutline, GiftOutline } from 'antd-mobile-icons'
import type { GiftLine } from '../../cart/records'
import { toThousands } from '../../core/money'
import { GoodsMarks } from '../../goods/GoodsCard'
import { linePrice } from '../../members/buyer'
import { lineAmount } from '../lineAmount'
import type { CartLine } from '../records'
import type { CheckoutState } from './checkout'
import './SaleLines.css'

interface Props extends Pick<CheckoutState, 'lines' | 'gifts' | 'buyer'> {
  onEdit(line: CartLine): void
  onDelete(line: CartLine): void
  onAddGift(line: CartLine): void
  onEditGift(gift: GiftLine): void
  onDeleteGift(gift: GiftLine): void
}

/** What is sold, each goods with its gifts below it. A tap on a line edits it. */
export function SaleLines({ lines, gifts, buyer, ...on }: Props) {
  const price = linePrice(buyer)
  return (
    <ul className="sale-lines">
      {lines.map(line => (
        <li key={line.id} className="card sale-line">
          <button type="button" className="sale-line-body" onClick={() => on.onEdit(line)}>
            <span>
              <GoodsMarks goods={line} />
              <b>{line.goodsName}</b> <span className="soft">{line.specifications}</span>
            </span>
            <span className="price">{toThousands(lineAmount(line, price))}</span>
            <span className="sale-line-count number">
              {toThousands(line[price])} × {Number(line.selectCount)}
              {line.packageUnit} <EditSOutline />
            </span>
          </button>
          <div className="sale-line-actions">
            <Button size="small" fill="none" color="primary" onClick={() => on.onAddGift(line)}>
              <GiftOutline /> 加赠品
            </Button>
            <DeleteButton name={line.goodsName} onClick={() => on.onDelete(line)} />
          </div>
          {gifts
            .filter(gift => gift.giftGoodsParentId === String(line.id))
            .map(gift => (
              <div key={gift.id} className="sale-gift">
                <button type="button" className="sale-gift-body" onClick={() => on.onEditGift(gift)}>
                  <span>
                    <span className="mark">赠品</span>
                    {gift.goodsName}
                  </span>
                  <span className="sale-line-count number">
                    × {Number(gift.selectCount)}
                    {gift.packageUnit} <EditSOutline />
                  </span>
                </button>
                <DeleteButton name={`赠品${gift.goodsName}`} onClick={() => on.onDeleteGift(gift)} />
              </div>
            ))}
        </li>
      ))}
    </ul>
  )
}

const DeleteButton = ({ name, onClick }: { name: string; onClick(): void }) => (
  <button type="button" className="icon-button sale-delete" aria-label={`删除${name}`} onClick={onClick}>
    <DeleteOutline />
  </button>
)
