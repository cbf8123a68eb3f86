import { Button } from 'antd-mobile'
import { accountKeys } from '../../account/keys'
import { open } from '../../core/address'
import { host } from '../../core/host'
import { kept } from '../../core/keys'
import { $http } from '../../core/server'
import { defaultAvatarUrl } from '../../core/settings'
import { toast } from '../../core/tell'
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { PictureSlider } from '../../ui/pictures/PictureSlider'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { nearbyKeys } from '../keys'
import { buyerId, getStoreInfo, isPeripheryStore } from '../requests'
import { placeText } from '../shops/ShopCard'

const STORE_PHOTO = 4
const STORE_AS_CUSTOMER = 2

/** Who the seller is, and the two ways to reach him. */
export default function SellerDetail() {
  const seller = nearbyKeys.peripheralWholesaleStoreInfo.get() ?? {}
  const { answer: hasOwnShop } = useAnswer(isPeripheryStore)
  const { answer: own } = useAnswer(getStoreInfo)
  const { submit } = useSubmit()

  /** A chat exists from its first message on. */
  async function toConnectSupplier() {
    if (!hasOwnShop) return toast('请先开通农资微店')
    const photo = own?.requestStoreImageList?.find(({ imageType }) => imageType === STORE_PHOTO)
    await $http({
      url: '/Api/SendUserChatMessage/SendUserChatMessage',
      data: {
        customerStoreId: kept.storeId.get(),
        customerId: buyerId(),
        customerName: accountKeys.userName.get(),
        customerAvatar: photo?.imageUrl || defaultAvatarUrl,
        customerType: STORE_AS_CUSTOMER,
        supplierOnlineStoreId: seller.id,
        messageContent: 'hi',
        images: '',
        isCustomerSend: true,
      },
      loading: 'covered',
    })
    open('messageCenter')
  }

  return (
    <Page
      title="店铺信息"
      foot={
        <div className="page-buttons">
          <Button disabled={!seller.storePhone} onClick={() => host()?.phoneCall?.(seller.storePhone ?? '')}>
            拨打电话
          </Button>
          <Button color="primary" disabled={!seller.id} onClick={() => submit(toConnectSupplier)}>
            联系商家
          </Button>
        </div>
      }
    >
      <PictureSlider pictures={(seller.storeImages ?? []).map(imageUrl => ({ imageUrl }))} />
      <Details
        lines={[
          ['店铺名称', seller.storeName],
          ['地址', placeText(seller)],
          ['联系电话', seller.storePhone],
        ]}
      />
    </Page>
  )
}
