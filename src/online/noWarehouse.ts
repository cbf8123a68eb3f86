import { open } from '../core/navigation/address'
import { confirm, yesOrNo } from '../core/tell'

/** For a store without any warehouse, whose goods would be booked nowhere. */
export async function offerToAddWarehouse() {
  if (await confirm('您还未配置您的仓库，请去添加仓库', yesOrNo)) open('wodecangku')
}
