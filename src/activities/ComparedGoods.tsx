/*
 * Shows one goods of an activity with the store's candidates for it, and passes taps on to its
 * parent. It keeps no state: the ticks follow `isBindItem`, so a tick moves once the parent hands
 * in changed goods.
 */
import { Button } from 'antd-mobile'
import { words, yesNo } from '../core/values/words'
import { Checkbox } from '../ui/choices/Tick'
import { Facts } from './Facts'
import { statusByStr } from './labels'
import type { CompareGoodsRecord } from './records'

interface Props {
  goods: CompareGoodsRecord
  /**
   * Called with the candidate's id whichever way the box was tapped, so a tap on the ticked one
   * reports the same choice again.
   */
  onChoose(baseGoodsId: string): void
  /**
   * Offered where `isAdd` is set, even if there are candidates to choose from.
   */
  onAdd(): void
}

/** A goods of an activity above the store's own goods that may stand for it. */
export const ComparedGoods = ({ goods, onChoose, onAdd }: Props) => (
  <div className="card compared-goods">
    <h3 className="soft">活动商品</h3>
    <b>{goods.activityGoodsName}</b>
    <Facts
      of={{
        商品分类: statusByStr('goodsType', goods),
        商品类型: goods.classificationName,
        登记证号: goods.registrationNo,
        是否本地绑定: yesNo(goods.isBind),
        本地是否存在此商品: goods.isAdd ? '需要新增' : '存在',
      }}
    />
    <h3 className="soft">本地商品</h3>
    {goods.details?.map(own => (
      <div key={own.goodsId} className="own-goods">
        <div className="ends">
          <b>{own.goodsName}</b>
          <Checkbox checked={Boolean(own.isBindItem)} onChange={() => onChoose(own.baseGoodsId)}>
            选择此商品
          </Checkbox>
        </div>
        <Facts
          of={{
            包装: words`${own.specMetering}${own.specUnit}/${own.packageUnit}`,
            规格: own.selectSpecs || own.packageUnit,
          }}
        />
      </div>
    ))}
    {!goods.details?.length && <p className="soft alarm">未匹配到本地商品，请先添加本地商品</p>}
    {goods.isAdd && (
      <Button block color="primary" fill="outline" onClick={onAdd}>
        添加本地商品
      </Button>
    )}
  </div>
)
