/*
 * Shows the picture, score, stock and description of one item of the mall. The item is not asked
 * from the server: it is the record that the goods page kept just before opening this page.
 */
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { PictureSlider } from '../../ui/pictures/PictureSlider'
import { RichText } from '../../ui/RichText'
import { HandedOver } from '../HandedOver'
import { moneyKeys } from '../keys'
import { stockOf, unitScore } from '../mall/cart'

const title = '商品详情'

/**
 * An item without a picture gives the slider an empty list, and one without a description gets no
 * card.
 */
export default () => (
  <HandedOver entry={moneyKeys.scoreGoodsDetail} title={title}>
    {goods => (
      <Page title={title}>
        <PictureSlider pictures={goods.imageUrl ? [{ imageUrl: goods.imageUrl }] : []} />
        <Details
          lines={[
            ['商品名称', goods.goodsName],
            ['单个积分', unitScore(goods)],
            ['库存', stockOf(goods)],
          ]}
        />
        {goods.description && (
          <div className="card">
            <RichText html={goods.description} />
          </div>
        )}
      </Page>
    )}
  </HandedOver>
)
