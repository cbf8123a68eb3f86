/*
 * Edits the delivery address handed over in nearbyKeys, or adds a new one, with one form for both.
 * The presence of that record decides the title, the save function and whether there is a delete
 * button. For an edit the form is loaded from the current address list, with the handed-over
 * record serving to find the address in it. Each of the three requests is followed by a success
 * message and the way back.
 */
import { back, getUrlParam } from '../../core/navigation/address'
import { newestOf } from '../../core/records'
import { create } from '../../core/servers/book'
import { $http, RequestFailure } from '../../core/servers/server'
import { confirm, success, toast } from '../../core/tell'
import { TitleButton } from '../../ui/buttons'
import { pickCounty } from '../../ui/choices/pickCounty'
import { ChoiceField, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { type AddressForm, addressBody, addressChecks, addressForm, wholeAddress } from '../addresses/addressForm'
import { getAddresses } from '../addresses/getAddresses'
import { nearbyKeys } from '../keys'
import type { DeliveryAddressRecord } from '../records'
import { buyerId, buyerUrl } from '../requests'

/**
 * The answer code by which deleteAddress recognises that the server refused to delete a default
 * address.
 */
const IS_DEFAULT = 2

async function addAddress(form: AddressForm) {
  const data = addressBody(form, buyerId())
  const url = buyerUrl('AddUserAddressDelivery')
  await create({ name: '收货地址', url, data, about: data.address, partner: data.contacts, finish: back })
  success('新增地址成功')
  back()
}

async function editAddress(form: AddressForm) {
  await $http({ url: buyerUrl('UpdateUserAddressDelivery'), data: addressBody(form, buyerId()), loading: 'covered' })
  success('编辑地址成功')
  back()
}

/**
 * The question shows the address as it was handed over, not what has since been typed into the
 * form.
 */
async function deleteAddress(address: AddressForm) {
  const question = (
    <>
      <b>{wholeAddress(address)}</b>
      <div>是否删除该地址？</div>
    </>
  )
  if (!(await confirm(question, { destroys: true }))) return
  const url = buyerUrl('DeleteUserAddressDelivery', { id: address.id, userId: buyerId() })
  try {
    // The catch below chooses its own words for a refusal, hence showMsg: false.
    await $http({ url, loading: 'covered', showMsg: false })
  } catch (failure) {
    // Only a RequestFailure carries an answer to read; any other error goes on to the caller.
    if (!(failure instanceof RequestFailure)) throw failure
    // Code 2 gets the text about default addresses, another code the server's msg, and without one
    // the general text. Returning here keeps the stored record and the page.
    return toast(failure.answer?.code === IS_DEFAULT ? '默认地址无法删除' : (failure.answer?.msg ?? '系统错误'))
  }
  // Removed only once the server has deleted the address. A record left behind would put a later
  // visit without type=add into editing an address that is gone.
  nearbyKeys.peripheralWholesale_updateAddress_data.remove()
  success('删除成功')
  back()
}

/** The server answers no single one. */
const asItIsNow = async (address: DeliveryAddressRecord) => newestOf(await getAddresses(), address)

/**
 * The region's codes and names describe the same place, and the street lies in it. Mixing them
 * from two states of the record would give an address that does not exist.
 */
const region: (keyof AddressForm)[] = ['regionId', 'regionName', 'addressName']

/** Adds a delivery address, or edits the one that the list has handed over. */
export default function AddressEditor() {
  // With type=add a leftover record is ignored. Without a stored record the page adds an address
  // too, whatever the type.
  const edited = getUrlParam('type') === 'add' ? undefined : nearbyKeys.peripheralWholesale_updateAddress_data.get()
  const form = useForm(
    edited ? { load: () => asItIsNow(edited), fieldsOf: addressForm, together: [region] } : addressForm(),
  )

  async function chooseRegion({ regionId }: AddressForm) {
    const picked = await pickCounty(regionId, '请选至最后一级')
    // Leaving the picker without a choice keeps the region as it was.
    if (!picked) return
    // Both texts come from the same picked levels and change in one call, so they cannot disagree.
    // Levels with the codes a, b and c give "a/b/c", and their names are joined in the same order.
    form.change({
      regionId: picked.map(region => region.regionCode).join('/'),
      regionName: picked.map(region => region.regionName).join('/'),
    })
  }

  return (
    <FormPage
      title={edited ? '编辑收货地址' : '新增收货地址'}
      actions={edited && <TitleButton onClick={() => deleteAddress(addressForm(edited))}>删除</TitleButton>}
      form={form}
      checks={addressChecks}
      save={edited ? editAddress : addAddress}
    >
      {(fields, change) => {
        const text = textFields(fields, change)
        return (
          <div className="card narrow">
            {text('contacts', '收货人', { placeholder: '收货人姓名', maxLength: 20 })}
            {text('phone', '电话', { placeholder: '收货人电话', inputMode: 'tel', maxLength: 18 })}
            <ChoiceField
              label="地区"
              placeholder="选择省 / 市 / 区"
              text={fields.regionName}
              onClick={() => chooseRegion(fields)}
            />
            {text('addressName', '详细地址', { placeholder: '街道、门牌号', maxLength: 200 })}
          </div>
        )
      }}
    </FormPage>
  )
}
