/*
 * Shows one suit with its prices and parts, and lets it be deleted or edited. The suit is fetched
 * by the `id` in the address, and until it is there both buttons are disabled and `MissingRecord`
 * stands in its place. Both the back key and a deletion end at the list of suits.
 */
import { Button, Collapse } from 'antd-mobile'
import { getUrlParam, open } from '../../core/navigation/address'
import { confirm } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { GoodsPicture } from '../../goods/GoodsCard'
import { packageText } from '../../goods/packageText'
import { destructive } from '../../ui/buttons'
import { type DetailLines, Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { enlarge } from '../../ui/pictures/enlarge'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { returnToSuits } from '../leaving'
import type { SuitPart, SuitRecord } from '../records'
import { deleteSuit, getSuit } from '../requests'
import { partsOf, pictureOf, unitOf } from '../suit'
import '../suits.css'

export default function SuitDetails() {
  // A missing `id` becomes empty text, and the request is made all the same.
  const id = getUrlParam('id') ?? ''
  const record = useAnswer(() => getSuit(id))
  const suit = record.answer
  const { submit } = useSubmit()

  // Hands over only the id, so the editor loads the suit anew and does not start from what is
  // shown here.
  const edit = () => open('suitAdd', { id })
  // Runs inside `submit`. The list opens only after the server has answered; if the request
  // throws, the page stays where it is.
  async function del() {
    const question = words`你确定删除该套装吗？（${suit?.name}）`
    if (!(await confirm(question, { title: '操作提示', destroys: true }))) return
    await deleteSuit(id)
    returnToSuits()
  }

  return (
    <Page
      title="套装详情"
      onBack={returnToSuits}
      foot={
        <div className="page-buttons">
          <Button {...destructive} block disabled={!suit} onClick={() => submit(del)}>
            删除
          </Button>
          <Button block color="primary" disabled={!suit} onClick={edit}>
            编辑
          </Button>
        </div>
      }
    >
      {suit ? <Suit suit={suit} /> : <MissingRecord loading={record} />}
    </Page>
  )
}

/**
 * Used for the suit and for its parts, whose fields are named differently. The order of the
 * arguments is what matters: retail, member, trade.
 */
const priceLines = (retail: number, member: number, trade: number): DetailLines => [
  ['零售价：', toThousands(retail)],
  ['会员价：', toThousands(member)],
  ['批发价：', toThousands(trade)],
]

/**
 * For a part the retail price is `oldPrice` and `price` is the member price, whereas on the suit
 * itself `price` is the retail one. A `state` other than 1 reads as 下架.
 */
const partLines = (part: SuitPart): DetailLines => [
  ['上下架：', part.state === 1 ? '上架' : '下架'],
  ['规   格：', packageText(part)],
  ['数   量：', part.quantity],
  ...priceLines(part.oldPrice, part.price, part.wholesalePrice),
]

/**
 * The picture can be enlarged only when there is one; otherwise a tap does nothing and the caption
 * says so. Parts are numbered from 1 and keyed by `goodsId`, so their fold state follows the goods
 * and not the position.
 */
function Suit({ suit }: { suit: SuitRecord }) {
  const image = pictureOf(suit.minImgUrl)
  return (
    <div className="cards narrow">
      <div className="card suit-picture" onClick={() => image && enlarge([image])}>
        <GoodsPicture address={image} />
        <span className="soft">{image ? '点击查看大图' : '暂无图片'}</span>
      </div>
      <Details
        lines={[
          ['套装名：', suit.name],
          ['标签名：', suit.goodsClassLabel || '暂无'],
          ...priceLines(suit.price, suit.memberPrice, suit.tradePrice),
        ]}
      />
      <b>套装详情：</b>
      <Collapse className="suit-fold">
        {partsOf(suit).map((part, index) => (
          <Collapse.Panel
            key={part.goodsId}
            title={
              <>
                {words`${index + 1}. ${part.goodsName}`}{' '}
                <span className="soft">{words`${part.quantity}${unitOf(part)}`}</span>
              </>
            }
          >
            <Details lines={partLines(part)} />
          </Collapse.Panel>
        ))}
      </Collapse>
    </div>
  )
}
