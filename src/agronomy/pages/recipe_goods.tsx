/*
 * Lets the user set a quantity for each goods of a formula. The quantities kept in
 * formulaKeys.recipeGoods are read once, then laid over the goods list from the server. From then
 * on the rows are the working state, and the search result, the order and the picked lines are
 * derived from them at each render. Only confirming writes back to the key; leaving in another way
 * keeps the earlier lines.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { GoodsRow, Stepper } from '../../cart/GoodsRow'
import { matches } from '../../core/input/matches'
import { back } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { decimal } from '../../core/values/money'
import { HeldList } from '../../ui/lists/HeldList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { Page } from '../../ui/Page'
import { useLoading } from '../../ui/useLoading'
import { pickedLines } from '../formulas/draft'
import type { FormulaGoodsLine } from '../formulas/records'
import { formulaKeys } from '../keys'

/** The goods of a formula and their quantities, out of all that the store sells. */
export default function FormulaGoodsPicker() {
  const [rows, setRows] = useState<FormulaGoodsLine[]>([])
  const [text, setText] = useState('')
  // Maps the kept storeGoodsId to its quantity and is looked up by the goodsId of the server's
  // rows. It does not follow later steps, which is why a row keeps its place when its quantity
  // changes.
  const [chosen] = useState(
    () => new Map(formulaKeys.recipeGoods.get()?.map(line => [line.storeGoodsId, line.quantity])),
  )
  const loading = useLoading(async () => {
    const goods = await $list<FormulaGoodsLine>({ url: '/Api/Goods/GoodsList', loading: true, lostMsg })
    // Goods that were not kept get an undefined quantity, and kept goods that the server does not
    // list get no row.
    setRows(goods.map(row => ({ ...row, quantity: chosen.get(row.goodsId) })))
  })
  const found = rows.filter(row => matches(text, row.goodsName))
  // What the formula came with stands first, and no row moves under a finger.
  const listed = [true, false].flatMap(isChosen => found.filter(row => chosen.has(row.goodsId) === isChosen))
  // Taken from all rows, not from the found ones, so a search does not drop goods picked before
  // it.
  const picked = pickedLines(rows)

  // The updater form lets quick taps add up. Quantities stop at zero: 2.5 less 1 gives 1.5, but
  // 0.5 less 1 gives 0 and not -0.5.
  const step = ({ goodsId }: FormulaGoodsLine, by: number) =>
    setRows(all =>
      all.map(row =>
        row.goodsId === goodsId ? { ...row, quantity: Math.max(decimal(row.quantity).plus(by).toNumber(), 0) } : row,
      ),
    )

  // The button stays disabled until the goods are loaded, because before that the rows are empty
  // and confirming would overwrite the kept lines with none.
  function confirm() {
    formulaKeys.recipeGoods.set(picked)
    back()
  }

  return (
    <Page
      title="选择用药组合"
      head={<SearchLine placeholder="输入商品名称查找" onChange={setText} />}
      foot={
        <div className="page-buttons">
          <Button color="primary" disabled={loading.phase !== 'loaded'} onClick={confirm}>
            确定（已选 {picked.length} 种）
          </Button>
        </div>
      }
    >
      {loading.phase === 'loaded' && <p className="soft list-count">共 {found.length} 种商品</p>}
      <HeldList rows={listed} question={text} loading={loading}>
        {row => (
          <GoodsRow
            name={row.goodsName}
            goods={{}}
            onOpen={() => step(row, 1)}
            stepper={
              <Stepper
                name={row.goodsName}
                count={row.quantity || undefined}
                onPlus={() => step(row, 1)}
                onMinus={() => step(row, -1)}
              />
            }
          >
            <span>{row.specPackage}</span>
          </GoodsRow>
        )}
      </HeldList>
    </Page>
  )
}
