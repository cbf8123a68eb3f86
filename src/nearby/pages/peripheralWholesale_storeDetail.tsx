/*
 * Shows the pictures, name, address and phone number of a seller from the record kept under
 * nearbyKeys, without requesting it. From here the user can phone the seller through the host or
 * start a chat. The chat needs the answer whether the user has a micro-shop of his own; then a
 * greeting is posted, and after that the message centre opens.
 */
import { Button } from 'antd-mobile'
import { accountKeys } from '../../account/keys'
import { getStoreInfo } from '../../account/ownStore'
import { host } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { PictureSlider } from '../../ui/pictures/PictureSlider'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { avatarOf, messageToShop } from '../chatMessage'
import { nearbyKeys } from '../keys'
import { isPeripheryStore } from '../requests'
import { placeText } from '../shops/ShopCard'

/** Who the seller is, and the two ways to reach him. */
export default function SellerDetail() {
  // The record has to be stored before this page renders. With none, the empty object lacks
  // storePhone and id, so both buttons at the foot stay disabled.
  const seller = nearbyKeys.peripheralWholesaleStoreInfo.get() ?? {}
  const { answer: hasOwnShop } = useAnswer(isPeripheryStore)
  const { answer: own } = useAnswer(getStoreInfo)
  const { submit } = useSubmit()

  /** A chat exists from its first message on. */
  async function toConnectSupplier() {
    if (!hasOwnShop) return toast('请先开通农资微店')
    const sender = { name: accountKeys.userName.get(), avatar: avatarOf(own) }
    // Awaited before the message centre opens: a failed request throws here, and the user stays on
    // the seller's page.
    await $http({ ...messageToShop(seller.id, sender, { messageContent: 'hi', images: '' }), loading: 'covered' })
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
