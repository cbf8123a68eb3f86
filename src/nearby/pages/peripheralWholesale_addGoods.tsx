import { offerNewGoods } from '../../cart/keys'
import { back, getUrlParam } from '../../core/navigation/address'
import { withoutErp } from '../../core/servers/pictureNames'
import { orElse } from '../../core/servers/server'
import { type CreationProfile, GoodsCreation } from '../../goods/creation/GoodsCreation'
import { givenGoodsChecks } from '../../goods/creation/goodsAdd'
import type { NewGoods } from '../../goods/creation/newGoods'
import { newLevelRules } from '../../goods/creation/newLevels'
import { packedPracticeChecks } from '../../goods/creation/practice'
import { CUSTOM_CROP } from '../../goods/form/goodsFields'
import { uploadSCDMImg } from '../../goods/form/requests'
import { withSellersGoods } from '../goods/sellersGoods'
import { chooseFor } from '../receiving/localGoods'
import { getGoodsDetail } from '../requests'

/** Without the seller's goods the form is filled by hand. */
async function getPeripheralWholesaleGoods() {
  const goods = await getGoodsDetail(getUrlParam('id') ?? '').catch(orElse(undefined))
  const copied = goods?.goodsImages && (await uploadSCDMImg(goods.goodsImages).catch(orElse('')))
  const ownCopy = goods?.goodsImages && { maxImgUrl: copied ? withoutErp(copied) : null }
  return (form: NewGoods): NewGoods => ({
    ...(goods && !form.isIdentified ? { ...withSellersGoods(form, goods), ...ownCopy } : form),
    plantID: form.plantID === CUSTOM_CROP ? '' : form.plantID,
  })
}

const profile: CreationProfile = {
  given: getPeripheralWholesaleGoods,
  typesRegistration: true,
  onlyButton: '保存',
  checks: givenGoodsChecks,
  practiceChecks: packedPracticeChecks,
  levelRules: newLevelRules,
  /** What was bought here goes into stock with its order: the next purchase knows the goods, but buys none. */
  onSaved(goods) {
    offerNewGoods({ ...goods, diffFields: goods.diffFields.map(level => ({ ...level, number: 0 })) })
    const { goodsName, diffFields } = goods
    chooseFor(getUrlParam('joinId') ?? '', { goodsName, baseGoodsId: diffFields[0].goodsPrice.goodsId })
    back()
  },
  leave: back,
}

/** Creates the goods for a bought line that the store does not know. It is received as that. */
export default () => <GoodsCreation profile={profile} />
