/*
 * Lists the user's delivery addresses with the default one ticked, and lets the user tick another,
 * edit one or add one. The tick is not state of this page: it is worked out from the loaded list,
 * so a choice goes to the server first and shows once the list has been loaded again.
 */
import { Button } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { success } from '../../core/tell'
import { RowButton } from '../../ui/buttons'
import { Radio } from '../../ui/choices/Tick'
import { HeldList } from '../../ui/lists/HeldList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { defaultAddress, wholeAddress } from '../addresses/addressForm'
import { getAddresses } from '../addresses/getAddresses'
import { nearbyKeys } from '../keys'
import type { DeliveryAddressRecord } from '../records'
import { buyerId, buyerUrl } from '../requests'

function onEdit(address: DeliveryAddressRecord) {
  // The record has to be stored before the page opens, since the address of that page carries the
  // type alone and not which record is meant.
  nearbyKeys.peripheralWholesale_updateAddress_data.set(address)
  open('peripheralWholesale_updateAddress', { type: 'edit' })
}

/** The user's delivery addresses. To choose one is to make it the default. */
export default function Addresses() {
  const { answer: addresses = [], ...loading } = useAnswer(getAddresses)
  // The radio compares with ===, so this has to be an element of the same array. A copy would
  // leave the default row unticked.
  const chosen = defaultAddress(addresses)

  async function onSelect({ id }: DeliveryAddressRecord) {
    // If the request rejects, the message and the reload are both skipped and the former default
    // stays ticked.
    await $http({ url: buyerUrl('UpdateUserDefaultAddress', { id, userId: buyerId() }), loading: 'covered' })
    success('修改默认地址成功')
    loading.load()
  }

  return (
    <Page
      title="收货地址"
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => open('peripheralWholesale_updateAddress', { type: 'add' })}>
            新增地址
          </Button>
        </div>
      }
    >
      <HeldList rows={addresses} loading={loading} emptyText="还没有收货地址">
        {address => (
          <div className="card ends">
            <Radio checked={address === chosen} onChange={() => onSelect(address)}>
              <b>{address.contacts}</b> {address.phone}
              <div className="soft">{wholeAddress(address)}</div>
            </Radio>
            <RowButton text="编辑" onClick={() => onEdit(address)} />
          </div>
        )}
      </HeldList>
    </Page>
  )
}
