import { back } from '../../core/navigation/address'
import { Page } from '../../ui/Page'
import { RichText } from '../../ui/RichText'
import { nearbyKeys } from '../keys'

function leave() {
  nearbyKeys.goodsBaseInfo.remove()
  back()
}

/** What buyers read of one of the own shop's goods. */
export default () => (
  <Page title="展示信息" onBack={leave}>
    <div className="card narrow">
      <RichText html={nearbyKeys.goodsBaseInfo.get()} />
    </div>
  </Page>
)
