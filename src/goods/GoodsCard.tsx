import { PictureOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import { Picture } from '../ui/pictures/Picture'
import type { GoodsRecord } from './records'
import './GoodsCard.css'

type Marked = Pick<GoodsRecord, 'isLimit' | 'isEnable' | 'isZeroPriceGoods'>

interface Props {
  goods: Marked & Pick<GoodsRecord, 'goodsName' | 'minImgUrl'>
  onClick?(): void
  /** At the right: a price, a stock, a stepper. */
  side?: ReactNode
  /** The lines below the name. */
  children?: ReactNode
}

/** A goods in a list: picture, marks of restricted and banned pesticides, name, and what the list says of it. */
export const GoodsCard = ({ goods, onClick, side, children }: Props) => (
  <div className="card goods-card" onClick={onClick}>
    {goods.minImgUrl && <GoodsPicture address={goods.minImgUrl} />}
    <div className="goods-card-text">
      <div className="goods-card-name">
        <GoodsMarks goods={goods} />
        {goods.goodsName}
      </div>
      {children}
    </div>
    {side && <div className="goods-card-side">{side}</div>}
  </div>
)

export const GoodsMarks = ({ goods }: { goods: Marked }) => (
  <>
    {goods.isLimit && (
      <span className="mark" title="限用农药">
        限
      </span>
    )}
    {goods.isEnable && (
      <span className="mark" title="禁用农药">
        禁
      </span>
    )}
    {goods.isZeroPriceGoods && (
      <span className="mark" title="零差率商品">
        零
      </span>
    )}
  </>
)

export const GoodsPicture = ({ address }: { address?: string | null }) => (
  <Picture className="goods-picture" address={address}>
    <div className="goods-picture">
      <PictureOutline />
    </div>
  </Picture>
)
