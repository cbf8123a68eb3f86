/*
 * Sets up the shared goods detail page for zero-markup goods, where changes are left to the head
 * store and the shelf action can take goods off but not put them back.
 */
import { replace } from '../../core/navigation/address'
import { success, toast } from '../../core/tell'
import { type DetailProfile, GoodsDetail } from '../../goods/detail/GoodsDetail'
import { hasNoMarkup } from '../../goods/facts'
import { theshelves } from '../../goods/goodsActions'
import { goodsKeys } from '../../goods/keys'
import { shelfRefusal } from '../goods/atCost'
import { isHeadStore } from '../headStore'

const profile: DetailProfile = {
  info: 'Info',
  pages: { list: 'zeroPriceGoods', editor: 'zeroPriceGoods_bj' },
  mayChange: isHeadStore,
  zeroMarkup: { name: '零差价', isOffered: levels => levels.every(hasNoMarkup) },
  shelf: {
    // The row kept from the goods list, with its children, overrides the states of the loaded
    // levels; a level found in neither keeps its own.
    statesOf(levels) {
      const row = goodsKeys.goodsliststate.get()
      const listed = row ? [row, ...(row.children ?? [])] : []
      return levels.map(level => ({ ...level, state: (listed.find(({ id }) => id === level.id) ?? level).state }))
    },
    restores: false,
    async change(level, levels) {
      const refusal = shelfRefusal(level, levels)
      if (refusal) return toast(refusal)
      await theshelves(level.id, false)
      success('下架成功！')
      replace('zeroPriceGoods')
    },
  },
}

export default () => <GoodsDetail profile={profile} />
