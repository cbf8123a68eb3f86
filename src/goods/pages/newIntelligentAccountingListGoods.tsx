import { back, replace } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { goodsKeys } from '../keys'
import { GoodsList, type GoodsRow } from '../list/GoodsList'

/** Hands the whole row to the order, unless it is on it already. */
function chooseGoodsForBookkeeping(row: GoodsRow) {
  const lines = goodsKeys.newIntelligentAccountingListGoods.get() ?? []
  if (lines.some(line => line.goodsId === row.id)) return toast('商品已被选择，请选择其它商品')
  goodsKeys.toChooseGoodsRecord.set(row)
  back()
}

/** The catalogue as the picker of the smart-bookkeeping form. */
export default function ChooseGoods() {
  return (
    <GoodsList
      title="选择商品"
      tip="点击选择商品"
      onBack={() => replace('index')}
      onOpen={chooseGoodsForBookkeeping}
      rowActions={row => [{ text: '选择', run: () => chooseGoodsForBookkeeping(row) }]}
    />
  )
}
