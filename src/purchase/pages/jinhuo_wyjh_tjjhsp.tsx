import { offerNewGoods } from '../../cart/keys'
import { replace } from '../../core/navigation/address'
import { type CreationProfile, GoodsCreation } from '../../goods/creation/GoodsCreation'
import { newGoodsChecks } from '../../goods/creation/goodsAdd'
import { newLevelRules } from '../../goods/creation/newLevels'

const toPicker = () => replace('jinhuo_wyjh_xzhp')

const profile: CreationProfile = {
  checks: newGoodsChecks,
  levelRules: newLevelRules,
  importArguments: () => ({ from: 'tjsp' }),
  onSaved(goods, addsAnother) {
    offerNewGoods(goods)
    // The next form begins without arguments: a barcode that came with them has its goods now.
    if (addsAnother) replace('jinhuo_wyjh_tjjhsp')
    else toPicker()
  },
  leave: toPicker,
}

/** Creates a goods in the middle of a purchase. */
export default () => <GoodsCreation profile={profile} />
