/*
 * Lets the user choose one of the store's own goods for an order line, then returns to where he
 * came from.
 */
import { back, getUrlParam } from '../../core/navigation/address'
import { HeldList } from '../../ui/lists/HeldList'
import { HitCard } from '../../ui/lists/HitCard'
import { Pulled } from '../../ui/lists/PagedList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { chooseFor, getLocalGoods } from '../receiving/localGoods'
import type { LocalGoodsCandidate } from '../records'

function selectGoods(goods: LocalGoodsCandidate) {
  // The id in the address has to be that of the order line, as the receiving page matches choices
  // against its line ids. The choice is stored before going back, since that page reads it while
  // loading.
  chooseFor(getUrlParam('id') ?? '', goods)
  back()
}

/** The store's own goods, as one of which an order line is received. */
export default function LocalGoods() {
  const { answer: all = [], ...loading } = useAnswer(getLocalGoods)
  return (
    <Page title="选择本地商品">
      <Pulled onRefresh={async () => loading.load()}>
        <HeldList rows={all} first={Infinity} loading={loading}>
          {goods => (
            <HitCard onChoose={() => selectGoods(goods)}>
              <b>{goods.goodsName}</b>
              <div className="soft">{goods.specPackage}</div>
            </HitCard>
          )}
        </HeldList>
      </Pulled>
    </Page>
  )
}
