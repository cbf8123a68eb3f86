/** The classes, detail types and tags of goods, as the server keeps them. */
import { useEffect, useState } from 'react'
import { afterPaint } from '../core/navigation/visit'
import { $http, $list } from '../core/servers/server'
import type { DetailType, GoodsTag } from './list/filters'

/** The top classes come as `goodsCategory` and the detail types as `goodsType`, the other way round than in a goods. */
interface GoodsClassification {
  goodsCategory: { value: string | number; label: string }[]
  goodsType: DetailType[]
}

export async function GetGoodCategory(): Promise<GoodsClassification> {
  const { data } = await $http<GoodsClassification>({ url: '/api/GoodsBase/GoodsType', lostMsg: '加载商品分类失败' })
  return { goodsCategory: data?.goodsCategory ?? [], goodsType: data?.goodsType ?? [] }
}

const getGoodsClassLabel = () => $list<GoodsTag>({ url: '/Api/Goods/GetGoodsClassLabel', showMsg: false })

/** What the filter panel offers; each list is absent until it has come. */
export interface FilterLists {
  types?: DetailType[]
  tags?: GoodsTag[]
}

export function useFilterLists(): FilterLists {
  const [lists, setLists] = useState<FilterLists>({})
  useEffect(() => {
    const add = (loaded: FilterLists) => setLists(current => ({ ...current, ...loaded }))
    afterPaint().then(() => {
      GetGoodCategory().then(({ goodsType }) => add({ types: goodsType }))
      getGoodsClassLabel().then(tags => add({ tags }))
    })
  }, [])
  return lists
}
