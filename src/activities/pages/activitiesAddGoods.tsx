/*
 * Runs the shared goods creation for the goods that the sync page has stored, and returns there
 * after a save.
 */
import { offerNewGoods } from '../../cart/keys'
import { back } from '../../core/navigation/address'
import { type CreationProfile, GoodsCreation } from '../../goods/creation/GoodsCreation'
import { givenGoodsChecks } from '../../goods/creation/goodsAdd'
import { newLevelRules } from '../../goods/creation/newLevels'
import { initSyncGoods } from '../activityGoods'
import { activityKeys } from '../keys'

const profile: CreationProfile = {
  // Without a stored goods the form passes through unchanged.
  async given() {
    const goods = activityKeys.activitiesSyncAddGoods.get()
    return form => (goods ? initSyncGoods(form, goods) : form)
  },
  isNamed: true,
  onlyButton: '保存并新增',
  checks: givenGoodsChecks,
  levelRules: newLevelRules,
  // The goods is handed over before the page is left.
  onSaved(goods) {
    offerNewGoods(goods)
    back()
  },
  leave: back,
}

/** Creates a goods of an activity that the store lacks. The next comparison proposes it. */
export default () => <GoodsCreation profile={profile} />
