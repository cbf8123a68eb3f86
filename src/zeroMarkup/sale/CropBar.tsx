/*
 * Shows the crop a zero-markup cart is meant for and its remaining allowance, and lets the seller
 * switch crops or look at all of the buyer's. The picker's state owns crop and cart; this bar
 * reads them on render and writes back through show and loadSearchGoods. The crops are fetched on
 * mount, which also renews the crop already chosen, and an effect copies each change of crop to
 * the stored keys that the checkout reads.
 */
import { Button } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { alert, confirm, toast } from '../../core/tell'
import { decimal, toThousands } from '../../core/values/money'
import type { MemberCropRecord } from '../../members/records'
import type { Picker } from '../../sale/picker/createSalePicker'
import { ofCrop } from '../../sale/picker/pickerRows'
import { retail } from '../../sale/profile'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { openForm } from '../../ui/forms/formDialog'
import { useSubmit } from '../../ui/submit'
import { allowanceLeft } from './allowance'
import './CropBar.css'
import { asOfNow, getMemberCrops, keepCrop } from './cropOfSale'

/** Names the buyer's crop that the cart is for, with what is left of its allowance, and changes it. */
export function CropBar({ picker }: { picker: Picker }) {
  // The getter itself is the initializer, so the buyer is read once on mount; a later change of
  // the key is not noticed here.
  const [buyer] = useState(retail.keys.buyer.get)
  const [known, setKnown] = useState<MemberCropRecord[]>()
  const { submit } = useSubmit()
  const { crop, cart } = picker.state()
  useEffect(() => keepCrop(crop), [crop])
  useEffect(() => void getCropById({ showMsg: false }), [])

  async function getCropById(tells: { showMsg?: boolean }) {
    // Without a buyer id nothing is asked for, and the crops count as known and empty.
    const crops = buyer?.id ? await getMemberCrops(buyer.id, tells) : []
    setKnown(crops)
    // Read after the await, since cart or crop may have changed during the request; spreading an
    // older state would undo that.
    const now = picker.state()
    const renewed = now.crop && asOfNow(now.crop, crops)
    picker.show({ ...now, crop: renewed })
    // The chosen crop is gone from the buyer's list, so the goods on show were loaded for a crop
    // that no longer applies.
    if (now.crop && !renewed) picker.loadSearchGoods()
    return crops
  }

  /** Crops that did not come are asked for again, so that a failure never reads as "none". */
  const withCrops = (use: (crops: MemberCropRecord[]) => unknown) =>
    submit(async () => {
      const crops = known ?? (await getCropById({}))
      return crops.length > 0 ? use(crops) : toast('该会员没有作物信息')
    })

  async function chooseMemberCrop(crops: MemberCropRecord[]) {
    const question = '当前购物车有商品，切换作物会导致购物车清空，是否继续操作？'
    if (crop && cart.length > 0 && !(await confirm(question, { destroys: true }))) return
    // The test is on the whole allowance, not on what is left. A crop with 100 granted and 100
    // used is therefore still offered, and is answered below with a message.
    const offered = crops.filter(other => decimal(other.plantingArea_Money).gt(0))
    const options = [
      { value: '', label: '全部' },
      ...offered.map(({ id, cropName }) => ({ value: id, label: cropName })),
    ]
    const answer = await openForm({
      title: '作物选择',
      fields: { id: crop?.id ?? '' },
      children: ({ id }, change) => (
        <ChoiceButtons aria-label="作物" options={options} value={id} onChange={next => change({ id: next })} />
      ),
    })
    // The empty id stands for "no crop" on both sides, so a cancelled dialog and an unchanged
    // choice both end here, before the cart is touched.
    if (!answer || answer.id === (crop?.id ?? '')) return
    const chosen = offered.find(({ id }) => id === answer.id)
    const isUsedUp = chosen && allowanceLeft(chosen).eq(0)
    if (isUsedUp) toast('该作物额度已用完')
    // A used-up crop does not bring the former one back: the picker goes on with no crop, just as
    // if 全部 had been chosen.
    const next = isUsedUp ? undefined : chosen
    // What was scanned before a crop was named stays, where it may be bought for it.
    const scanned = crop ? [] : picker.state().cart
    const kept = ofCrop(scanned, next)
    await picker.loadSearchGoods(undefined, { crop: next, cart: kept })
    // Lines are compared by identity, so ofCrop has to hand on the same line objects; a copied
    // line would be reported as removed.
    const removed = scanned.filter(line => !kept.includes(line))
    if (removed.length > 0) toast(`${removed.map(line => line.goodsName).join('、')}不适用该作物，已移出购物车`)
  }

  return (
    <div className="crop-bar">
      <button
        type="button"
        className="select"
        aria-label={`选择作物 ${crop?.cropName ?? '全部'}`}
        disabled={!picker.state().warehouse}
        onClick={() => withCrops(chooseMemberCrop)}
      >
        <span className="soft">作物</span> <b>{crop?.cropName ?? '全部'}</b>
      </button>
      <span className="soft">
        剩余额度 <span className="price">{toThousands(crop && allowanceLeft(crop))}</span>
      </span>
      <Button
        size="small"
        fill="none"
        color="primary"
        onClick={() => withCrops(crops => void alert(<CropList crops={crops} />, `${buyer?.memberName}的作物`))}
      >
        作物信息
      </Button>
    </div>
  )
}

const CropList = ({ crops }: { crops: MemberCropRecord[] }) => (
  <table className="crop-list number">
    <thead className="soft">
      <tr>
        <th>作物</th>
        <th>额度</th>
        <th>已用</th>
      </tr>
    </thead>
    <tbody>
      {crops.map(crop => (
        <tr key={crop.id}>
          <td>
            {crop.cropName} <span className="soft">{crop.plantingArea_Mu ?? 0}亩</span>
          </td>
          <td>{toThousands(crop.plantingArea_Money)}</td>
          <td>{toThousands(crop.plantingArea_UseMoney)}</td>
        </tr>
      ))}
    </tbody>
  </table>
)
