/*
 * Lists the activities that the store has joined, through the shared ActivityList, and adds
 * buttons to remove one or to sync its goods. The title leads on to the list of those it can join.
 */
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { confirm } from '../../core/tell'
import { words } from '../../core/values/words'
import { TitleButton } from '../../ui/buttons'
import { ActivityList } from '../ActivityList'
import { activityDrafts, activityKeys } from '../keys'
import type { StoreActivityRecord } from '../records'
import { operate } from '../requests'

/**
 * Here `id` names the participation, which is what gets removed, not the activity. The list is
 * loaded again after a failure too.
 */
async function removeActivity({ id, activityName }: StoreActivityRecord, loadAnew: () => void) {
  if (!(await confirm(words`确定移除活动?（${activityName}）`, { destroys: true }))) return
  const { userId, userName } = kept.cookieUserInfo.get() ?? {}
  await operate('StoreActivityRemove', { storeActivityId: id, userId, userName }).finally(loadAnew)
}

/**
 * The sync page takes the manufacturer's id from the stored record, and uses that record only if
 * its activityId matches the address. Both are therefore set from the same activity.
 */
function startSync(activity: StoreActivityRecord) {
  activityKeys.activitiesSyncGoodsData.set(activity)
  // The device's back key may have left choices of an earlier sync.
  activityDrafts.activitiesSyncChoices(activity.activityId).remove()
  open('activitiesSyncGoods', { id: activity.activityId })
}

/** The activities that the store has joined. */
export default () => (
  <ActivityList<StoreActivityRecord>
    title="已参与厂商活动"
    actions={<TitleButton onClick={() => open('activitiesList')}>参加活动</TitleButton>}
    placeholder="搜索活动名称"
    listedBy="QueryStoreActivityListByStoreId"
    activityIdOf={activity => activity.activityId}
    buttons={(activity, loadAnew) => [
      { text: '移除活动', run: () => removeActivity(activity, loadAnew) },
      { text: '同步商品', run: () => startSync(activity) },
    ]}
  />
)
