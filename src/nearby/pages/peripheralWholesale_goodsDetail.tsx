/*
 * Shows one of a seller's goods from the record left in a stored key, without asking the server.
 */
import { toThousands } from '../../core/values/money'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { PictureSlider } from '../../ui/pictures/PictureSlider'
import { RichText } from '../../ui/RichText'
import { nearbyKeys } from '../keys'

/** What a seller says of one of his goods. */
export default function SellerGoods() {
  // Whoever opens this page has to set the key first. With nothing in it there is no request to
  // fall back on, and the empty picture is shown.
  const goods = nearbyKeys.peripheralWholesale_goodsDetail.get()
  // The slider takes a list, so the single picture is wrapped in one, and a missing picture gives
  // an empty list. Extra information and description are left out when the goods has none.
  return (
    <Page title="商品详情">
      {goods ? (
        <>
          <PictureSlider pictures={goods.goodsImages ? [{ imageUrl: goods.goodsImages }] : []} />
          <Details
            lines={[
              ['商品名称', goods.goodsName],
              ['规格', goods.specPackage],
              ['售价', `￥${toThousands(goods.showSalePrice)}`],
              ['登记证号', goods.registration],
              ['登记证持有企业', goods.licensedEnterprise],
              ['保质期(天)', goods.validityDate],
              Boolean(goods.goodsExtendInfo) && ['补充信息', goods.goodsExtendInfo],
            ]}
          />
          {goods.goodsBaseInfo && (
            <div className="card">
              <RichText html={goods.goodsBaseInfo} />
            </div>
          )}
        </>
      ) : (
        <EmptyPicture />
      )}
    </Page>
  )
}
