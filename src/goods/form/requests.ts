/** What goods forms ask the server for. */
import { $list, $record, orElse, type Request } from '../../core/servers/server'
import { GetGoodCategory } from '../classes'

/** The detail types of all classes and the package units. A list that fails is told, and stays empty. */
export async function loadChoices(lostMsg: string) {
  const [classes, units] = await Promise.all([
    GetGoodCategory().catch(orElse({ goodsType: [] })),
    $list<{ label: string }>({ url: '/api/Goods/MinPackUnit', lostMsg }).catch(orElse([])),
  ])
  return { types: classes.goodsType, packageUnits: units.map(unit => unit.label) }
}

/** A barcode of the server's making, for a goods that has none. */
export const generatedBarCode = (goodsType: number, request: Omit<Request, 'url'>) =>
  $record<string>({ url: `/Api/Goods/GetGoodsBarCode?GoodsType=${goodsType}`, loading: 'covered', ...request })

/** Has the server copy another party's picture into the store's own storage; answers its name there. */
export const uploadSCDMImg = (address: string) =>
  $record<string>({
    url: `/Api/Wholesale/Upload?Url=${encodeURIComponent(address)}`,
    loading: 'covered',
    lostMsg: '操作失败，请稍后重试',
  })
