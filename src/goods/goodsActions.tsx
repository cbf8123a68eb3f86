/** What the goods list and the detail page do to one goods. */
import { forgetPagesOf } from '../core/navigation/address'
import { $http, type Request } from '../core/servers/server'
import { lostDeletionMsg, lostMsg } from '../core/tell'
import { goodsTitle } from './goodsTitle'
import type { GoodsRecord } from './records'

/** Puts one package level of a goods on the shelf, or takes it off. */
export const theshelves = (id: string, shelves: boolean) =>
  $http({ url: '/Api/Goods/GoodsShelves', data: { id, shelves }, loading: 'covered', lostMsg })

/** Deletes one package level with its stock; the last one is the goods. Pages that lead on afterwards keep a refusal until it was read. */
export async function deleteLevel(id: string, showMsg: Request['showMsg'], title = '') {
  const url = `/Api/Goods/Del?id=${encodeURIComponent(id)}`
  const lost = { lostMsg: lostDeletionMsg(title), alertsLoss: showMsg !== false }
  await $http({ url, loading: 'covered', showMsg, ...lost })
  forgetPagesOf(id)
}

/** Levels go from the largest down, each with its stock. */
export const deletionQuestion = (
  goodsName: string,
  largest: Pick<GoodsRecord, 'specPackage'>,
  hasLowerLevels: boolean,
) => (
  <>
    <strong>{goodsTitle(goodsName, largest.specPackage)}</strong>
    <div>
      {hasLowerLevels
        ? '您确定要删除该商品的最大级单位吗？一旦删除，将无法恢复，对应的库存也会丢失！！！'
        : '您确定要删除这件商品吗?一旦删除，将无法恢复，对应的库存也会丢失！！！'}
    </div>
  </>
)
