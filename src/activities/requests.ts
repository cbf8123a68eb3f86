import { $http } from '../core/servers/server'
import { loading, success } from '../core/tell'

export const pathOf = (action: string) => `/Api/PeripheralManufacturers/${action}`

/** A question about one activity. */
export const about = (action: string, id: string) => ({ url: pathOf(`${action}?activityId=${encodeURIComponent(id)}`) })

/** Has the server change something, with the page covered, and says that it is done. */
export async function operate(action: string, data: object) {
  await loading($http({ url: pathOf(action), data }), { covered: true, text: '操作中...' })
  success('操作成功')
}
