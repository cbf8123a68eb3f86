/*
 * Shows one line of a bought order with the own goods that may be received for it, each with a
 * radio button and a choice of unit. The card keeps no state: picks go up through the callbacks
 * and come back in the next row. Choosing or editing goods happens on other pages, which get the
 * id of the line or of the goods in the address.
 */
import { open } from '../../core/navigation/address'
import { decimal, toThousands } from '../../core/values/money'
import { RowButton } from '../../ui/buttons'
import { asOptions } from '../../ui/choices/options'
import { Select } from '../../ui/forms/Field'
import type { Candidate, ReceivingRow } from './receiving'
import './ReceivingCard.css'
import { Radio } from '../../ui/choices/Tick'

interface Props {
  /**
   * Its received must be one of the objects in candidates, not a copy, because the radio button
   * compares them by identity. receivingRows ensures this by taking it from that list.
   */
  row: ReceivingRow
  /**
   * The candidate goes along because units are kept for each candidate, under its pickName.
   */
  onUnit(candidate: Candidate, unit: string): void
  onReceived(candidate: Candidate): void
  onCreate(): void
}

/** A bought line over the own goods that it may become. */
export function ReceivingCard({ row: { line, candidates, received }, onUnit, onReceived, onCreate }: Props) {
  // The same count is shown as ordered and as received, whatever unit is chosen.
  const count = decimal(line.quantity).toNumber()
  // An empty selectSpecs means that no unit is chosen yet, which calls for no warning. For 3 箱
  // ordered and 瓶 chosen, the card warns that 3 瓶 will go into stock.
  const isOtherUnit = received?.selectSpecs && received.selectSpecs !== line.packageUnit
  return (
    <div className="card lines">
      <div>
        <b>{line.goodsName}</b> <span className="soft">{line.skuName}</span>
        <div className="number">
          订购 {count}
          {line.packageUnit}，单价 ￥{toThousands(line.amount)}
        </div>
      </div>
      {candidates.map(candidate => (
        <div className="receiving-candidate" key={candidate.pickName}>
          <Radio checked={candidate === received} onChange={() => onReceived(candidate)}>
            {candidate.goodsName} <span className="soft">{candidate.specPackage}</span>
          </Radio>
          <span className="number">入库 {count}</span>
          <Select
            aria-label={`${candidate.goodsName}收货规格`}
            placeholder="请选择规格"
            options={asOptions((candidate.otherPackages ?? []).map(level => level.packageUnit))}
            value={candidate.selectSpecs}
            onChange={unit => onUnit(candidate, unit)}
          />
        </div>
      ))}
      {!received && <div className="receiving-candidate soft">本店还没有对应的商品</div>}
      {isOtherUnit && (
        <div className="soft alarm">
          单位不同，不作换算：订购 {count}
          {line.packageUnit}，将按 {count}
          {received.selectSpecs}入库
        </div>
      )}
      <div className="row-buttons">
        <RowButton text="选择本地商品" onClick={() => open('peripheralWholesale_localGoods', { id: line.id })} />
        <RowButton text="新增商品" onClick={onCreate} />
        {received && (
          <RowButton
            text="编辑商品"
            onClick={() => open('peripheralWholesale_updateGoods', { id: received.baseGoodsId })}
          />
        )}
      </div>
    </div>
  )
}
