/*
 * Lets the clerk correct the recognised goods line by line: quantity, price, goods, removal and
 * new lines. It holds no state. Each edit builds a new array of details and hands it to onChange,
 * and the caller has to pass the changed preview back in.
 */
import { Button, Tag } from 'antd-mobile'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { RowButton } from '../../ui/buttons'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { LedgerPreview, LedgerPreviewLine } from '../records'
import { blankLine, priceKey, subtotalOf } from './preview'

interface Props {
  preview: LedgerPreview
  onChange(details: LedgerPreviewLine[]): void
  toSelectGoods(line: LedgerPreviewLine): void
}

export function PreviewLines({ preview, onChange, toSelectGoods }: Props) {
  const { details } = preview
  // Also reached by deleting the last line; the button for a new line is then gone together with
  // the list.
  if (details.length === 0) return <p className="soft">请上传录音，图片或文本识别商品</p>

  // The edited line is found by identity, so two lines with the same goods stay apart. priceKey
  // picks the price that counts for the kind of document, and the other two prices are left
  // untouched. What was typed is kept as it is until sentLine makes numbers of it.
  const figure = (line: LedgerPreviewLine, field: 'quantity' | ReturnType<typeof priceKey>, label: string) => (
    <label>
      <span className="soft">{label}</span>
      <NumberInput
        decimals={field === 'quantity' ? 3 : 2}
        value={String(line[field] ?? '')}
        onChange={typed => onChange(details.map(other => (other === line ? { ...line, [field]: typed } : other)))}
      />
    </label>
  )

  /** Unrounded: only the total is money that changes hands. */
  function subtotalText(line: LedgerPreviewLine) {
    const subtotal = subtotalOf(preview, line)
    // 2.5 at 110 gives 275, which rounding leaves alone, so it gets the money format. 0.333 at
    // 1.25 gives 0.41625, which differs from 0.42 and is written out in full.
    return subtotal.eq(subtotal.round(2)) ? toThousands(subtotal) : subtotal.toFixed()
  }

  // The place is part of the key because one goods may stand on several lines. A new line gets a
  // random number as its goodsId: withGoods looks for a line by its content, and two blank lines
  // would otherwise be the same to it.
  return (
    <>
      <ul className="preview-lines">
        {details.map((line, place) => (
          <li key={`${line.goodsId} ${place}`} id={`line-${line.goodsId}`}>
            <div className="ends">
              <span>
                <span className="soft">商品名称</span> <b>{line.goodsName}</b>{' '}
                {line.isGift && (
                  <Tag color="primary" fill="outline">
                    赠品
                  </Tag>
                )}
              </span>
              <RowButton text="选择商品" onClick={() => toSelectGoods(line)} />
            </div>
            <div className="soft">
              规格 {line.goodsName ? words`${line.specMetering}${line.specUnit}/${line.packageUnit}` : '请选择商品'}
            </div>
            <div className="preview-figures">
              {figure(line, 'quantity', '数量')}
              {figure(line, priceKey(preview), '单价')}
            </div>
            <div className="ends">
              <span>
                <span className="soft">小计</span> <span className="number">￥{subtotalText(line)}</span>
              </span>
              <RowButton text="删除" onClick={() => onChange(details.filter(other => other !== line))} />
            </div>
          </li>
        ))}
      </ul>
      <Button block onClick={() => onChange([...details, blankLine(Math.random())])}>
        新增
      </Button>
    </>
  )
}
