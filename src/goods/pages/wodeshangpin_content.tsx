/*
 * Sets up the shared detail page for the store's own goods: where it leads, what may be changed
 * and how the shelf switch works.
 */
import { checkMenuPermission } from '../../account/menu'
import { success } from '../../core/tell'
import { type DetailProfile, GoodsDetail } from '../detail/GoodsDetail'
import { hasNoMarkup } from '../facts'
import { theshelves } from '../goodsActions'

const profile: DetailProfile = {
  info: 'GetGoodsStateInfoById',
  pages: { list: 'wodeshangpin', editor: 'wodeshangping_bj' },
  mayChange: () => true,
  zeroMarkup: {
    name: '零差率',
    // The programme looks at the level that the server lists last, whichever that is.
    isOffered: levels => levels.slice(-1).some(hasNoMarkup) && checkMenuPermission('/zeroPriceCrop'),
  },
  shelf: {
    restores: true,
    // State 1 asks for off the shelf, any other for on. The reload waits for the request, so it
    // fetches the new state.
    async change(level, _, reload) {
      await theshelves(level.id, level.state !== 1)
      success('操作成功！')
      reload()
    },
  },
}

export default () => <GoodsDetail profile={profile} />
