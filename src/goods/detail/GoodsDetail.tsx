import { Button, Grid } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { useCostRight } from '../../account/branches'
import { getUrlParam, open, replace } from '../../core/navigation/address'
import { $http, $record, showAnew } from '../../core/servers/server'
import { confirm, lostMsg, success } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { Details } from '../../ui/Details'
import { uiKeys } from '../../ui/keys'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { QrImage } from '../../ui/QrImage'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { goodsFacts } from '../facts'
import { GoodsMarks, GoodsPicture } from '../GoodsCard'
import { GoodsDetailTour } from '../GoodsTour'
import { deleteLevel, deletionQuestion } from '../goodsActions'
import { goodsTitle } from '../goodsTitle'
import { goodsKeys } from '../keys'
import { rising } from '../levels'
import { packageParts } from '../packageText'
import { loadPrices } from '../prices/loadPrices'
import { editPrices } from '../prices/priceDialog'
import type { GoodsPriceInfo, GoodsPriceRecord, GoodsRecord, GoodsStateInfo } from '../records'
import './GoodsDetail.css'
import { Tabs } from '../../ui/choices/Tabs'

const recordPages = [
  { text: '销售记录', page: 'wodeshangpin_xiaoshouqingkuang' },
  { text: '销售退货', page: 'wodeshangpin_xiaoshouREqingkuang' },
  { text: '进货记录', page: 'wodeshangpin_jinhuoqingkuang' },
  { text: '进货退货', page: 'wodeshangpin_jinhuoREqingkuang' },
]

/** What tells the detail pages of goods apart. */
export interface DetailProfile {
  /** The action of the goods service that answers the goods. */
  info: string
  pages: Record<'list' | 'editor', string>
  /** The goods may be deleted and edited here. */
  mayChange(): boolean
  /** What the page calls goods without a markup, and whether it offers to make this one of them; `levels` as the server lists them. */
  zeroMarkup: { name: string; isOffered(levels: GoodsRecord[]): boolean }
  shelf: {
    /** The rising levels with their shelf states, where the answer is not what tells them. */
    statesOf?(levels: GoodsRecord[]): GoodsRecord[]
    /** A level that is off the shelf can be put back. */
    restores: boolean
    change(level: GoodsRecord, levels: GoodsRecord[], reload: () => void): Promise<void>
  }
}

/** One goods of the store: what it costs at each package level, and all that may be done with it. */
export const GoodsDetail = ({ profile }: { profile: DetailProfile }) =>
  uiKeys.isGuide.get() ? <GoodsDetailTour /> : <Detail {...profile} />

function Detail({ info, pages, mayChange, zeroMarkup, shelf }: DetailProfile) {
  const id = getUrlParam('id') ?? ''
  const handed = goodsKeys.wdspDetails.get()
  const [price, setPrice] = useState<GoodsPriceInfo>()
  const { submit } = useSubmit()
  const showsCost = useCostRight()

  const query = encodeURIComponent(id)
  const record = useAnswer(async () => {
    const url = `/Api/Goods/${info}?id=${query}`
    const { diffFields, ...description } = await $record<GoodsStateInfo>({
      url,
      loading: true,
      lostMsg: '加载商品信息失败',
    })
    // The answer tells once what the levels share, and names ids only on the levels.
    const levels = diffFields.map(level => ({ ...description, ...level, baseGoodsId: id }))
    return { ...(handed?.id === id && handed), ...rising(levels)[0], diffFields: levels }
  })
  async function loadPrice() {
    const data = await loadPrices(id)
    setPrice(data)
    return data
  }
  useEffect(() => void loadPrice(), [])

  // Read anew, it may be gone.
  const goods = record.phase === 'failed' ? undefined : record.answer
  if (!goods) {
    return (
      <Page title="商品详情">
        <MissingRecord loading={record} />
      </Page>
    )
  }
  const listed = rising(goods.diffFields)
  const levels = shelf.statesOf?.(listed) ?? listed

  function backToList(text: string) {
    success(text)
    replace(pages.list)
  }

  async function managePrices() {
    const smallest = levels.find(level => level.id === id) ?? goods!
    const level = { ...smallest, id, goodsName: goods!.goodsName }
    if (await editPrices(level, loadPrice, showsCost)) backToList('价格设置成功！')
  }

  async function setZeroMarkup() {
    if (!(await confirm(`您确定要设置成${zeroMarkup.name}商品吗`, { title: `设置${zeroMarkup.name}商品`, ok: '确认' })))
      return
    const data = { id, isZeroPriceGoods: true }
    await $http({ url: '/Api/Goods/SetupZeroPriceGoods', data, loading: 'covered', showMsg: 'alert', lostMsg })
    backToList('设置成功')
  }

  async function remove() {
    // Not `dataDelId`: the list may have been on another goods since, or the editor may have changed the levels.
    const isWhole = levels.length < 2
    const { specPackage } = levels[levels.length - 1] ?? goods
    const largest = isWhole ? id : levels[levels.length - 1].id
    const title = isWhole ? '确定删除？' : '确定删除?'
    const question = deletionQuestion(goods!.goodsName, { specPackage }, !isWhole)
    if (!(await confirm(question, { title, ok: '确认', destroys: true }))) return
    await deleteLevel(largest, 'alert', goodsTitle(goods!.goodsName, specPackage)).catch(
      showAnew(() => {
        void record.load()
        void loadPrice()
      }),
    )
    backToList('删除成功')
  }

  function edit() {
    // What was chosen from the goods base for another goods, and never reached its form.
    goodsKeys.scanListChooseGoods.remove()
    open(pages.editor, { id })
  }

  async function openRecords(page: string) {
    if (handed?.id !== id) goodsKeys.wdspDetails.set({ ...goods!, children: levels.slice(1) })
    goodsKeys.goodsRecordInfo.set((price ?? (await loadPrice())).price)
    open(page)
  }

  return (
    <Page
      title="商品详情"
      foot={
        <div className="page-buttons goods-detail-buttons">
          {mayChange() && (
            <Button color="danger" fill="outline" onClick={() => submit(remove)}>
              删除
            </Button>
          )}
          {zeroMarkup.isOffered(goods.diffFields) && (
            <Button onClick={() => submit(setZeroMarkup)}>设{zeroMarkup.name}</Button>
          )}
          <Button onClick={() => submit(managePrices)}>价格管理</Button>
          {mayChange() && (
            <Button color="primary" onClick={edit}>
              编辑
            </Button>
          )}
        </div>
      }
    >
      <div className="cards goods-detail">
        <section className="card goods-detail-head">
          <GoodsPicture address={goods.maxImgUrlStr} />
          <h2>
            <GoodsMarks goods={goods} />
            {goods.goodsName}
          </h2>
          {goods.goodsQrCode && <QrImage text={goods.goodsQrCode} />}
        </section>
        <LevelPrices
          levels={levels}
          prices={price?.price}
          showsCost={showsCost}
          restores={shelf.restores}
          onShelve={level => submit(() => shelf.change(level, levels, record.load))}
        />
        <Grid columns={4} gap={8}>
          {recordPages.map(({ text, page }) => (
            <Grid.Item key={page}>
              <Button block className="goods-detail-records" onClick={() => submit(() => openRecords(page))}>
                {text}
              </Button>
            </Grid.Item>
          ))}
        </Grid>
        <Details lines={goodsFacts(goods)} />
      </div>
    </Page>
  )
}

interface LevelProps {
  levels: GoodsRecord[]
  /** The price records, which know the deposits. */
  prices?: GoodsPriceRecord[]
  showsCost?: boolean
  restores: boolean
  onShelve(level: GoodsRecord): void
}

/** The prices of one level at a time, and whether it is on the shelf. */
function LevelPrices({ levels, prices = [], showsCost, restores, onShelve }: LevelProps) {
  const [chosen, choose] = useState(levels[0]?.id)
  // The chosen one may have been deleted.
  const level = levels.find(({ id }) => id === chosen) ?? levels[0]
  if (!level) return null
  const isOnShelf = level.state === 1
  const { measure, conversions } = packageParts(level.specPackage, level.packageLevel)
  const conversion = conversions[conversions.length - 1]
  const deposit = prices.find(({ goodsId }) => goodsId === level.id)?.deposit
  return (
    <section className="card goods-detail-prices">
      <Tabs
        look="boxes"
        tabs={levels.map(({ id, packageUnit, packageLevel }) => ({
          value: id,
          label: words`${packageLevel}级 ${packageUnit}`,
        }))}
        value={level.id}
        onChange={choose}
      />
      <div className="ends">
        <span>
          {measure} {conversion && <b>{conversion}</b>}
        </span>
        <Button
          size="small"
          color={isOnShelf ? 'default' : 'primary'}
          disabled={!isOnShelf && !restores}
          onClick={() => onShelve(level)}
        >
          {isOnShelf ? '下架' : restores ? '上架' : '已下架'}
        </Button>
      </div>
      <Details
        lines={[
          ['零售价', <b key="retail">￥{toThousands(level.retailPrice)}</b>],
          showsCost && ['进货价', `￥${toThousands(level.costPrice)}`],
          ['会员价', `￥${toThousands(level.memberPrice)}`],
          ['批发价', `￥${toThousands(level.tradePrice)}`],
          goodsKeys.yajinKg.get() === true && ['押金', `￥${toThousands(deposit)}`],
        ]}
      />
    </section>
  )
}
