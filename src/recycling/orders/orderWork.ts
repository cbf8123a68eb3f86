/** What lists and details ask of the server about an order that stands. */
import { $http, $list, $record } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { merge } from '../../core/values/merge'
import { confirmDeletion } from '../confirmDeletion'
import { ADD_ORDER_IMAGES, type OrderPictures, orderImages, pictureParts, picturesIn } from '../pictures/orderImages'
import type { DepartmentTagType, RecyclingOrderRecord } from '../records'
import { type Shown, takeBack } from '../takeBack'

export const getMemberTypes = () => $list<DepartmentTagType>({ url: '/Api/Member/GetDepartmentTagType', lostMsg })

export const getOrder = (id: string, loading?: 'covered') =>
  $record<RecyclingOrderRecord>({
    url: `/Api/SWOrderPurchase/GetDetail?id=${encodeURIComponent(id)}`,
    loading,
    lostMsg: '加载信息失败',
  })

/** The server replaces all that the order has. Answers what then stands. */
export async function saveOrderPictures(orderId: string, base: OrderPictures, mine: OrderPictures) {
  // Reads the order afresh, because what is sent replaces everything: pictures that came to the
  // server since `base` was read take part in the merge as `theirs`.
  const { imgList } = await getOrder(orderId, 'covered')
  const pictures = merge({ base, mine, theirs: picturesIn(imgList) }, pictureParts)
  const data = { orderId, imgList: orderImages(pictures) }
  await $http({ url: ADD_ORDER_IMAGES, data, loading: 'covered', lostMsg })
  return pictures
}

/** Asks first. */
export async function deleteOrder(order: Pick<RecyclingOrderRecord, 'id' | 'giver' | 'createTime'>, shown: Shown) {
  // A refusal ends here with nothing sent, and the promise resolves just as after a deletion.
  if (!(await confirmDeletion(order))) return
  const { id, giver } = order
  // The order is named in `ids`. The `id` beside it is a new guid, not that of the order.
  const data = { ids: [id], id: guid() }
  const told = { name: '删单', partner: giver, done: '删除成功' }
  // Here `id` is the order's own again. `shown` is spread last, so its fields win over any of the
  // same name.
  await takeBack({ ...told, id, url: '/Api/SWOrderPurchase/Delete', data, ...shown })
}
