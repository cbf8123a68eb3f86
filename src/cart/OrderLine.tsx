/** The goods side of an order's last page: with whom it is made, its lines, and the way to more. */

import { Button } from 'antd-mobile'
import { AddOutline, DeleteOutline, EditSOutline, RightOutline } from 'antd-mobile-icons'
import type { ComponentProps, ReactNode } from 'react'
import { confirm } from '../core/tell'
import { GoodsMarks } from '../goods/GoodsCard'
import { ScanButton, TitleButton } from '../ui/buttons'
import './OrderLine.css'

/** The buyer or supplier; a tap chooses another. */
export const PartnerButton = ({ name, note, onClick }: { name: ReactNode; note?: ReactNode; onClick(): void }) => (
  <button type="button" className="card order-partner" onClick={onClick}>
    <span className="ends">
      <span className="order-partner-text">
        <b className="clip">{name}</b>
        {note && <span className="soft number">{note}</span>}
      </span>
      <RightOutline />
    </span>
  </button>
)

export const OrderLines = ({ children }: { children: ReactNode }) => <ul className="order-lines">{children}</ul>

interface Props {
  name: string
  specifications?: string | null
  /** The record whose marks stand before the name. */
  goods: ComponentProps<typeof GoodsMarks>['goods']
  amount: ReactNode
  /** Price times count. */
  count: ReactNode
  /** A tap on the line; without it the line is only read. */
  onEdit?(): void
  onDelete(): void
  /** Stands beside the delete button. */
  action?: ReactNode
  /** Rows below the line. */
  children?: ReactNode
}

export const OrderLine = ({ name, specifications, goods, amount, count, action, children, ...on }: Props) => (
  <li className={action ? 'card order-line' : 'card order-line roomy'}>
    <button type="button" className="order-line-body" disabled={!on.onEdit} onClick={on.onEdit}>
      <span className="order-line-facts">
        <span>
          <GoodsMarks goods={goods} />
          <b>{name}</b> <span className="soft">{specifications}</span>
        </span>
        <span className="price">{amount}</span>
        <span className="order-line-count number">
          {count} {on.onEdit && <EditSOutline />}
        </span>
      </span>
    </button>
    <div className="order-line-actions">
      {action}
      <DeleteButton name={name} onClick={on.onDelete} />
    </div>
    {children}
  </li>
)

export const DeleteButton = ({ name, onClick }: { name: string; onClick(): void }) => (
  <button type="button" className="icon-button order-line-delete" aria-label={`删除${name}`} onClick={onClick}>
    <DeleteOutline />
  </button>
)

/** `gifts` go with the line. */
export const mayDeleteLine = (name: string, specifications?: string | null, gifts: string[] = []) =>
  confirm(
    <>
      <b>{name}</b> {specifications}
      {gifts.length > 0 && <div>赠品一并删除：{gifts.join('、')}</div>}
      <div>确认删除该条记录？</div>
    </>,
    { title: '确定删除', ok: '确认', destroys: true },
  )

/** Beside the title: scans for more goods, or gives the order up. */
export const OrderTools = ({ onClose }: { onClose(): void }) => (
  <>
    <ScanButton />
    <TitleButton onClick={onClose}>关闭</TitleButton>
  </>
)

export const AddGoodsButton = ({ onClick }: { onClick(): void }) => (
  <Button block className="order-add" onClick={onClick}>
    <AddOutline /> 添加商品
  </Button>
)
