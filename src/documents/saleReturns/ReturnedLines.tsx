/*
 * Lists the lines chosen for return, under a heading that counts lines and not units. Each
 * subtotal comes from lineAmount, the same rounded figure that returnTotals adds up, so the rows
 * agree with the goods total. Without actions no edit handler is passed and the delete handler
 * does nothing.
 */
import { OrderLine, OrderLines } from '../../cart/OrderLine'
import { decimal, toThousands } from '../../core/values/money'
import { lineAmount } from './request'
import { lineFacts, type ReturnLine } from './returnLines'

interface Props {
  /**
   * Rows are keyed by nowIndex, which therefore has to differ between the lines.
   */
  lines: ReturnLine[]
  /** The tour's line has none. */
  actions?: Record<'edit' | 'remove', (line: ReturnLine) => void>
}

/** What comes back, on the last page of a return. */
export const ReturnedLines = ({ lines, actions }: Props) => (
  <>
    <div className="soft">退货商品({lines.length}种)</div>
    <OrderLines>
      {lines.map(line => (
        <OrderLine
          key={line.nowIndex}
          name={lineFacts(line).name}
          specifications={line.specifications}
          goods={{}}
          amount={
            <>
              <span className="soft">小计：</span>
              {toThousands(lineAmount(line))} <span className="soft">元</span>
            </>
          }
          count={`${toThousands(line.goodsDealPrice)} 元/${line.specUnit} x ${decimal(line.spsl)}${line.specUnit}`}
          onEdit={actions && (() => actions.edit(line))}
          onDelete={() => actions?.remove(line)}
        />
      ))}
    </OrderLines>
  </>
)
