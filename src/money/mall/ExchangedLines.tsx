/*
 * Lists exchanged goods, one row each: the line's whole amount as a score, with a note showing how
 * unit price and count make it up.
 */
import { amountOf, type LineFacts } from '../../cart/lines'
import { toMoney } from '../../core/values/money'
import { Rows } from '../../ui/lists/Rows'
import { MoneyLine } from '../MoneyLines'
import { asScore } from './cart'

export const ExchangedLines = ({ lines }: { lines: Pick<LineFacts, 'name' | 'price' | 'count'>[] }) => (
  <Rows rows={lines}>
    {line => (
      <MoneyLine
        name={line.name}
        figure={<span className="price">{asScore(amountOf(line))}</span>}
        note={`${asScore(line.price)} × ${toMoney(line.count)}`}
      />
    )}
  </Rows>
)
