import { open } from '../core/address'
import { confirm } from '../core/tell'

/** For a store without any warehouse, whose goods would be booked nowhere. */
export async function offerToAddWarehouse() {
  if (await confirm('您还未配置您的仓库，请去添加仓库', { ok: '是', cancel: '否' })) open('wodecangku')
}
