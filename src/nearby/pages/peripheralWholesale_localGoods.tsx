import { back, getUrlParam } from '../../core/navigation/address'
import { HitCard } from '../../ui/lists/HitCard'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { nearbyKeys } from '../keys'
import { allLocalGoods } from '../receiving/localGoods'
import { withChoice } from '../receiving/receiving'
import type { LocalGoodsCandidate } from '../records'

function selectGoods(goods: LocalGoodsCandidate) {
  const { chooseLocalGoods } = nearbyKeys
  chooseLocalGoods.set(withChoice(chooseLocalGoods.get() ?? [], { ...goods, joinId: getUrlParam('id') ?? '' }))
  back()
}

/** The store's own goods, as one of which an order line is received. */
export default function LocalGoods() {
  const { url, data } = allLocalGoods()
  const list = useServerList<LocalGoodsCandidate, typeof data>(url, data, { pageSize: 'all' })
  return (
    <Page title="选择本地商品" head={<SearchLine placeholder="搜索商品名称" {...searchedBy(list, 'goodsName')} />}>
      <PagedList list={list}>
        {goods => (
          <HitCard onChoose={() => selectGoods(goods)}>
            <b>{goods.goodsName}</b>
            <div className="soft">{goods.specPackage}</div>
          </HitCard>
        )}
      </PagedList>
    </Page>
  )
}
