/*
 * Asks the mall's server for goods recommended in the store's region and shows them as tiles with
 * picture, name and price. The request joins the kept region with the caller's `against`. Tiles
 * and the chapter's link alike lead into the mall's mini program.
 */
import { openMiniProgram } from '../core/host/miniProgram'
import { kept } from '../core/keys'
import { $httpByQuery } from '../core/servers/server'
import { BaseApiByYc, mallOriginalId } from '../core/settings'
import { Tile } from '../ui/pictures/Tile'
import { useAnswer } from '../ui/useAnswer'
import { Chapter } from './Chapter'
import type { MallGoods } from './diagnosis/records'

/** What the mall recommends in the store's region. `against` names the pest or the pesticide, as `url` wants it. */
export function Remedies({ url, against }: { url: string; against: object }) {
  // `against` is spread last, so a `region` in it would replace the kept one.
  const { answer, phase } = useAnswer(() =>
    $httpByQuery<MallGoods[]>({ url, data: { region: kept.regionId.get() ?? '', ...against } }, BaseApiByYc),
  )
  // Anything but code 1 with data counts as no goods, so once loading is over a refusal reads
  // "暂无数据" just as an empty list does.
  const goods = (answer?.code === 1 && answer.data) || []
  return (
    <Chapter title="推荐用药" link={{ text: '去商城', go: () => openMiniProgram('pages/home/home', mallOriginalId) }}>
      {phase !== 'loading' && goods.length === 0 && '暂无数据'}
      <div className="tiles">
        {goods.map(({ id, goodsName, showGoodsImages, showSalePrice }) => (
          <Tile
            key={id}
            picture={showGoodsImages}
            name={goodsName}
            onClick={() =>
              openMiniProgram(`pagesShop/pages/goodInfo/goodInfo?goodId=${encodeURIComponent(id)}`, mallOriginalId)
            }
          >
            <span className="price">￥{showSalePrice}</span>
          </Tile>
        ))}
      </div>
    </Chapter>
  )
}
