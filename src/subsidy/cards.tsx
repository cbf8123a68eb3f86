/** What the pages of the programme show alike. */
import { Tag } from 'antd-mobile'
import type { ReactNode } from 'react'
import type { Currency } from '../cart/Cart'
import type { LineFacts } from '../cart/lines'
import { OrderLines } from '../cart/OrderLine'
import { type Amount, toThousands } from '../core/values/money'
import { words } from '../core/values/words'
import { packageText } from '../goods/packageText'
import { lineAmount, priceFigure } from './amounts'
import { periodOf, quotaKindOf } from './point/projects'
import type { Sold, SubsidyProject } from './records'
import './cards.css'

interface CardProps {
  name: ReactNode
  /** Stands at the right of the name: a state, an amount. */
  aside?: ReactNode
  onOpen?(): void
  /** Stand below, at the right. */
  buttons?: ReactNode
  /** A `span` for each line. */
  children: ReactNode
}

export const RowCard = ({ name, aside, onOpen, buttons, children }: CardProps) => (
  <div className={onOpen ? 'card lines opens' : 'card lines'} onClick={onOpen}>
    <div className="ends">
      <b>{name}</b>
      {aside}
    </div>
    <div className="lines soft">{children}</div>
    {buttons && <div className="row-buttons">{buttons}</div>}
  </div>
)

export interface State {
  label: string
  color: 'primary' | 'warning' | 'default'
}

export const StateTag = ({ state }: { state?: State }) =>
  state && (
    <Tag color={state.color} fill="outline">
      {state.label}
    </Tag>
  )

export const ProjectCard = ({
  project,
  ...card
}: { project: SubsidyProject } & Pick<CardProps, 'onOpen' | 'buttons'>) => (
  <RowCard name={project.name} aside={<span className="soft">{quotaKindOf(project)?.name}</span>} {...card}>
    <span className="number">{periodOf(project)}</span>
  </RowCard>
)

export const priceText = (line: Sold) => words`${priceFigure(line)}元/${line.saleUnit}`

/** A line whose own amount, where it says one, is what counts. */
type Line = Sold & { totalAmout?: Amount }

const amountOf = (line: Line) => line.totalAmout ?? lineAmount(line)

/** For the widgets of a cart. */
export const factsOf = (line: Line): LineFacts => ({
  name: line.goodsName ?? '',
  specifications: packageText(line),
  unit: line.saleUnit ?? '',
  count: line.saleCount,
  price: priceFigure(line),
  amount: amountOf(line),
})

/** For a cart with loose goods: `factsOf` has written their prices. */
export const loosePrices: Currency = { price: figure => `${figure}元`, sum: amount => `￥${toThousands(amount)}` }

/** What an order in a list comes to. */
export const ListedAmount = ({ amount }: { amount: Amount }) => (
  <span className="soft">
    <span className="price">{toThousands(amount)}</span> 元
  </span>
)

/** Lines that are only read. */
export const LineCards = ({ lines }: { lines: Line[] }) => (
  <OrderLines>
    {lines.map((line, place) => (
      <li key={place}>
        <RowCard name={line.goodsName} aside={<span className="price">￥{toThousands(amountOf(line))}</span>}>
          <span>{packageText(line)}</span>
          <span className="number">{words`${priceText(line)} × ${line.saleCount}${line.saleUnit}`}</span>
        </RowCard>
      </li>
    ))}
  </OrderLines>
)

/** The foot of a list of orders: the server's two sums. */
export const ListTotals = ({ all, found }: { all: Amount; found: Amount }) => (
  <div className="ends soft">
    <span>
      累计金额 <b className="number">￥{toThousands(all)}</b>
    </span>
    <span>
      查询金额 <span className="price">￥{toThousands(found)}</span>
    </span>
  </div>
)
