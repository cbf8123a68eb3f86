/*
 * Shows the batches of the goods that the reminder list left in `stockKeys.tempGoodsDetailList`,
 * each with its last day, warehouse and quantity. Nothing is asked from the server; without a
 * stored goods the list is empty and the title general.
 */
import { back } from '../../core/navigation/address'
import { HeldList } from '../../ui/lists/HeldList'
import { Page } from '../../ui/Page'
import { endOfShelfLife } from '../expiry/expiry'
import { LastDay } from '../expiry/LastDay'
import { stockKeys } from '../keys'

/** The batches of one goods whose shelf life ends soon, or has ended. */
export default function NearExpiryBatches() {
  const goods = stockKeys.tempGoodsDetailList.get()

  // Clears the stored goods before going back, so that it doesn't outlast this visit.
  function leave() {
    stockKeys.tempGoodsDetailList.remove()
    back()
  }

  return (
    <Page title={goods?.goodsName ?? '临期批次'} onBack={leave} swipesBack>
      <HeldList rows={goods?.tempDayGoodsList ?? []}>
        {batch => (
          <div className="card ends">
            <div>
              有效期至 <LastDay end={endOfShelfLife(batch.expirationEndDate)} />
              <div className="soft">{batch.wareHouseName}</div>
            </div>
            <b className="number">
              {batch.goodsQuantity} {goods?.packageUnit}
            </b>
          </div>
        )}
      </HeldList>
    </Page>
  )
}
