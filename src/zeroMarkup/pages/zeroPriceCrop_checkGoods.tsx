/*
 * Shows the goods bound to one crop as the server has them, by the same path that the binding page
 * reads. Choices not yet saved there do not appear, because the stored binding is not consulted.
 */
import { MenuTabs } from '../../account/MenuTabs'
import { getUrlParam, replace } from '../../core/navigation/address'
import { lostMsg } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { stockKeys } from '../../stock/keys'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { bindingPath } from '../crops/keptBinding'
import { FigureCard } from '../FigureCard'
import type { ZeroPriceCropGoodsRecord } from '../records'

/**
 * The stored goods name is removed first, then the crops take the place of this page.
 */
function leave() {
  stockKeys.dbcbGoodsName.remove()
  replace('zeroPriceCrop')
}

/** The goods that are bound to a crop, each package level in a row of its own. */
export default function BoundGoods() {
  const list = useServerList<ZeroPriceCropGoodsRecord>(
    bindingPath(getUrlParam('cropId') ?? ''),
    {},
    { pageSize: 'all', lostMsg },
  )
  // The price is shown only if it is a number: 0 appears as a price, while null or a missing one
  // leaves the figure out.
  return (
    <Page title={`${getUrlParam('cropName') ?? ''}已绑定商品`} onBack={leave} foot={<MenuTabs of="R_ERP_1007" />}>
      <PagedList list={list}>
        {({ goodsName, specPackage, retailPrice }) => (
          <FigureCard
            name={goodsName}
            figure={typeof retailPrice === 'number' && <span className="price">￥{toThousands(retailPrice)}</span>}
          >
            <span className="soft">{specPackage}</span>
          </FigureCard>
        )}
      </PagedList>
    </Page>
  )
}
