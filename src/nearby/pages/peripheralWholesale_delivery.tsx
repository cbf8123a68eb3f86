/*
 * Takes a bought order into a warehouse, deciding for its lines as which local goods they are
 * received. The order, the server's proposals and the user's own choices are loaded together and
 * combined with the kept picks into rows, from which both the cards and the submitted body are
 * made. Choices made on other pages come back through a stored key, which is read while loading.
 * Leaving clears that key and the picks.
 */
import { Button } from 'antd-mobile'
import { back, getUrlParam, open } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { $list } from '../../core/servers/server'
import { success, toast } from '../../core/tell'
import { forgetNewGoods } from '../../goods/keys'
import { getWarehousesInUse } from '../../stock/warehouses'
import { Field, Select } from '../../ui/forms/Field'
import { Rows } from '../../ui/lists/Rows'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { useDraft } from '../../ui/useDraft'
import { nearbyDrafts, nearbyKeys } from '../keys'
import { shippingLabel } from '../orders/states'
import { getLocalGoods } from '../receiving/localGoods'
import { ReceivingCard } from '../receiving/ReceivingCard'
import {
  noPicks,
  type Offered,
  receivingBody,
  receivingRefusal,
  receivingRows,
  refreshed,
} from '../receiving/receiving'
import type { LineProposal, PeripheralOrderLine } from '../records'
import { buyerId, buyerUrl, getOrderDetail } from '../requests'

/** Asked at each visit: a goods may have been created or edited since the last. */
async function getOffered(orderId: string): Promise<Offered> {
  // Neither request needs the other's answer, so they run side by side. If one rejects, nothing is
  // offered at all.
  const [order, proposals] = await Promise.all([
    getOrderDetail(orderId),
    $list<LineProposal>({ url: buyerUrl('GetGoodsByOrderId', { OrderId: orderId }) }),
  ])
  const own = nearbyKeys.chooseLocalGoods
    .get()
    ?.filter(({ joinId }) => order.orderDetials?.some(({ id }) => id === joinId))
  // The local goods are asked for only when there is a choice to bring up to date with them.
  const chosen = own?.length ? refreshed(own, proposals, await getLocalGoods()) : []
  return { order, proposals, chosen }
}

/** Takes a bought order into the store's own stock. */
export default function ReceiveOrder() {
  const orderId = getUrlParam('id') ?? ''
  const keptPicks = nearbyDrafts.peripheralReceiving(orderId)
  const [picks, setPicks] = useDraft(keptPicks, (left = noPicks) => left)
  const { answer: [warehouses = [], offered] = [], ...loading } = useAnswer(() =>
    Promise.all([getWarehousesInUse(), getOffered(orderId)]),
  )
  const { submit, pending } = useSubmit()
  // Derived anew at each render, so a changed pick shows without another request.
  const rows = offered ? receivingRows(offered, picks) : []
  // The user's pick counts while it is still in use, then the default: with 5 picked but only 3
  // (default) and 4 listed, 3 is taken. With neither, confirmDelivery refuses.
  const warehouse =
    warehouses.find(({ id }) => id === picks.warehouseId) ?? warehouses.find(({ isDefault }) => isDefault)

  // Also what the page's back button does, so turning back gives up the choices and picks of this
  // order.
  function leave() {
    nearbyKeys.chooseLocalGoods.remove()
    keptPicks.remove()
    back()
  }

  function toAddGoods(line: PeripheralOrderLine) {
    // A form that was left by the device's back key has left what belongs to another line.
    forgetNewGoods()
    // Two different ids: the first finds the seller's goods to copy from, the second names the
    // order line that the created goods are then chosen for.
    open('peripheralWholesale_addGoods', { id: line.goodsId, joinId: line.id })
  }

  async function confirmDelivery({ order }: Offered) {
    // Nothing is sent while a row is refused or no warehouse is found. The refusal of the rows is
    // told first.
    const refusal = receivingRefusal(rows)
    if (refusal || !warehouse) return toast(refusal ?? '请选择收货仓库')
    // Should this reject, the lines after it do not run, so picks and choices are still there for
    // another try.
    await book({
      name: '收货',
      url: buyerUrl('UserOnLineOrderDelivery'),
      data: receivingBody(order, rows, { warehouseId: warehouse.id, userId: buyerId() }),
      about: order.id,
      partner: order.storeName,
      sum: order.orderTotalAmount,
      finish: leave,
    })
    success('操作成功')
    leave()
  }

  // Units are stored by pickName and received goods by line id. Each change copies the picks
  // around it, so the other entries stay. Rows with the same pickName therefore share one unit.
  return (
    <Page
      title="订单收货"
      onBack={leave}
      foot={
        offered && (
          <div className="page-buttons">
            <Button color="primary" loading={pending} onClick={() => submit(() => confirmDelivery(offered))}>
              确认收货
            </Button>
          </div>
        )
      }
    >
      {offered ? (
        <>
          <div className="card receiving-head">
            <div>
              <b>{offered.order.storeName}</b> <span className="soft">{offered.order.orderNo}</span>{' '}
              <b>{shippingLabel(offered.order)}</b>
            </div>
            <Field label="收货仓库">
              <Select
                placeholder="请选择仓库"
                options={warehouses.map(({ id, warehouseName }) => ({ value: id, label: warehouseName }))}
                value={warehouse?.id ?? ''}
                onChange={warehouseId => setPicks({ ...picks, warehouseId })}
              />
            </Field>
          </div>
          <Rows rows={rows}>
            {row => (
              <ReceivingCard
                row={row}
                onUnit={({ pickName }, unit) => setPicks({ ...picks, units: { ...picks.units, [pickName]: unit } })}
                onReceived={({ pickName }) =>
                  setPicks({ ...picks, goods: { ...picks.goods, [row.line.id]: pickName } })
                }
                onCreate={() => toAddGoods(row.line)}
              />
            )}
          </Rows>
        </>
      ) : (
        <MissingRecord loading={loading} />
      )}
    </Page>
  )
}
