import { amountOf, type LineFacts } from '../../cart/lines'
import { decimal, toThousands } from '../../core/values/money'
import '../../documents/detail/DocumentDetail.css'

/** The lines of an order, or of what will be one, in a card that can be folded. */
export const BoughtLines = ({ title, lines }: { title: string; lines: LineFacts[] }) => (
  <details className="card document-goods" open>
    <summary>{title}</summary>
    <ul>
      {lines.map((line, index) => (
        <li key={index}>
          <b className="document-goods-name">{line.name}</b>
          <span className="price" style={{ textAlign: 'right' }}>
            ￥{toThousands(amountOf(line))}
          </span>
          <span className="soft">{line.specifications}</span>
          <span className="soft number">
            ￥{toThousands(line.price)} × {decimal(line.count).toNumber()}
            {line.unit}
          </span>
        </li>
      ))}
    </ul>
  </details>
)
