import { Button } from 'antd-mobile'
import { $http } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'

/** Fetches the average cost that the server keeps of a level from the store's trade. */
export function CurrentCostButton({ goodsId, onCost }: { goodsId: string; onCost(costPrice: string): void }) {
  async function takeCurrentCost() {
    const { data } = await $http<number | null>({
      url: `/Api/GoodsPrice/GetGoodsCostPriceDynamic?goodsid=${encodeURIComponent(goodsId)}`,
      loading: 'covered',
      lostMsg,
    })
    if (data) onCost(String(data))
    else toast('没有交易记录，暂无法计算!')
  }
  return (
    <Button size="small" onClick={takeCurrentCost}>
      当前成本价
    </Button>
  )
}
