/*
 * Lists the activities of the region through the shared ActivityList and adds a button to join
 * one.
 */
import { kept } from '../../core/keys'
import { confirm } from '../../core/tell'
import { words } from '../../core/values/words'
import { ActivityList } from '../ActivityList'
import type { RegionActivityRecord } from '../records'
import { operate } from '../requests'

/**
 * Declining the question ends it without a request. Once the request is sent, the list is asked
 * for again even if it fails, so the rows follow the server's state either way.
 */
async function participateActivity({ id: activityId, activityName }: RegionActivityRecord, loadAnew: () => void) {
  if (!(await confirm(words`确定参与活动?（${activityName}）`))) return
  const { userId, userName, storeId, storeName } = kept.cookieUserInfo.get() ?? {}
  await operate('AddStoreActivity', { activityId, userId, userName, storeId, storeName }).finally(loadAnew)
}

/** The activities of the store's region that it can join. */
export default () => (
  <ActivityList
    title="活动列表"
    placeholder="搜索厂商活动名称"
    listedBy="QueryStoreRegionActivityPageList"
    activityIdOf={activity => activity.id}
    buttons={(activity, loadAnew) => [{ text: '参与活动', run: () => participateActivity(activity, loadAnew) }]}
  />
)
