import { Button, CapsuleTabs, Grid } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { checkMenuPermission } from '../../account/menu'
import { getUrlParam, open, replace } from '../../core/address'
import { toThousands } from '../../core/money'
import { $http, $record } from '../../core/server'
import { confirm, lostMsg, success } from '../../core/tell'
import { words } from '../../core/words'
import { Details } from '../../ui/Details'
import { MissingRecord, useForm } from '../../ui/FormPage'
import { uiKeys } from '../../ui/keys'
import { Page } from '../../ui/Page'
import { QrImage } from '../../ui/QrImage'
import { useSubmit } from '../../ui/submit'
import { goodsFacts, hasNoMarkup } from '../facts'
import { GoodsMarks, GoodsPicture } from '../GoodsCard'
import { GoodsDetailTour } from '../GoodsTour'
import { deleteLevel, deletionQuestion, theshelves } from '../goodsActions'
import { goodsKeys } from '../keys'
import { rising } from '../levels'
import { editPrices } from '../prices/priceDialog'
import type { GoodsPriceInfo, GoodsPriceRecord, GoodsRecord, GoodsStateInfo } from '../records'
import './wodeshangpin_content.css'

const recordPages = [
  { text: '销售记录', page: 'wodeshangpin_xiaoshouqingkuang' },
  { text: '销售退货', page: 'wodeshangpin_xiaoshouREqingkuang' },
  { text: '进货记录', page: 'wodeshangpin_jinhuoqingkuang' },
  { text: '进货退货', page: 'wodeshangpin_jinhuoREqingkuang' },
]

/** One goods of the store: what it costs at each package level, and all that may be done with it. */
export default () => (uiKeys.isGuide.get() ? <GoodsDetailTour /> : <GoodsDetail />)

function GoodsDetail() {
  const id = getUrlParam('id') ?? ''
  const handed = goodsKeys.wdspDetails.get()
  const [price, setPrice] = useState<GoodsPriceInfo>()
  const { submit } = useSubmit()

  const query = encodeURIComponent(id)
  const record = useForm(async () => {
    const url = `/Api/Goods/GetGoodsStateInfoById?id=${query}`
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
    const url = `/Api/GoodsPrice/Info?basegoodsid=${query}`
    const data = await $record<GoodsPriceInfo>({ url, loading: true, lostMsg: '加载价格信息失败' })
    setPrice(data)
    return data
  }
  useEffect(() => void loadPrice(), [])

  const goods = record.fields
  if (!goods) {
    return (
      <Page title="商品详情">
        <MissingRecord form={record} />
      </Page>
    )
  }
  const levels = rising(goods.diffFields)

  function backToList(text: string) {
    success(text)
    replace('wodeshangpin')
  }

  async function managePrices() {
    const smallest = levels.find(level => level.id === id) ?? goods!
    const saved = await editPrices(price ?? (await loadPrice()), { ...smallest, id, goodsName: goods!.goodsName })
    if (saved) backToList('价格设置成功！')
  }

  async function shelve(level: GoodsRecord) {
    await theshelves(level.id, level.state !== 1)
    success('操作成功！')
    record.load()
  }

  async function setZeroMarkup() {
    if (!(await confirm('您确定要设置成零差率商品吗', { title: '设置零差率商品', ok: '确认' }))) return
    const data = { id, isZeroPriceGoods: true }
    await $http({ url: '/Api/Goods/SetupZeroPriceGoods', data, loading: 'covered', showMsg: 'alert', lostMsg })
    backToList('设置成功')
  }

  async function remove() {
    // Not `dataDelId`: the list may have been on another goods since, or the editor may have changed the levels.
    const isWhole = levels.length < 2
    const largest = isWhole ? id : levels[levels.length - 1].id
    const title = isWhole ? '确定删除？' : '确定删除?'
    const question = deletionQuestion(goods!.goodsName, levels[levels.length - 1] ?? goods, !isWhole)
    if (!(await confirm(question, { title, ok: '确认' }))) return
    await deleteLevel(largest)
    backToList('删除成功')
  }

  async function openRecords(page: string) {
    if (handed?.id !== id) goodsKeys.wdspDetails.set({ ...goods!, children: levels.slice(1) })
    goodsKeys.goodsRecordInfo.set((price ?? (await loadPrice())).price)
    open(page)
  }

  // The zero-markup programme looks at the level that the server lists last, whichever that is.
  const lastListed = goods.diffFields[goods.diffFields.length - 1]
  return (
    <Page
      title="商品详情"
      foot={
        <div className="page-buttons">
          <Button color="danger" fill="outline" onClick={() => submit(remove)}>
            删除
          </Button>
          {lastListed && hasNoMarkup(lastListed) && checkMenuPermission('/zeroPriceCrop') && (
            <Button onClick={() => submit(setZeroMarkup)}>设零差率</Button>
          )}
          <Button onClick={() => submit(managePrices)}>价格管理</Button>
          <Button color="primary" onClick={() => open('wodeshangping_bj', { id })}>
            编辑
          </Button>
        </div>
      }
    >
      <div className="goods-detail">
        <section className="card goods-detail-head">
          <GoodsPicture address={goods.maxImgUrlStr} />
          <h1>
            <GoodsMarks goods={goods} />
            {goods.goodsName}
          </h1>
          {goods.goodsQrCode && <QrImage text={goods.goodsQrCode} />}
        </section>
        <LevelPrices levels={levels} prices={price?.price} onShelve={level => submit(() => shelve(level))} />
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
  onShelve(level: GoodsRecord): void
}

/** The prices of one level at a time, and whether it is on the shelf. */
function LevelPrices({ levels, prices = [], onShelve }: LevelProps) {
  const [chosen, choose] = useState(levels[0]?.id)
  const level = levels.find(({ id }) => id === chosen)
  if (!level) return null
  const isOnShelf = level.state === 1
  const conversion = level.packageLevel > 1 ? level.specPackage?.split('*').pop() : undefined
  const deposit = prices.find(({ goodsId }) => goodsId === chosen)?.deposit
  return (
    <section className="card goods-detail-prices">
      <CapsuleTabs activeKey={chosen} onChange={choose}>
        {levels.map(({ id, packageUnit, packageLevel }) => (
          <CapsuleTabs.Tab key={id} title={words`${packageLevel}级 ${packageUnit}`} />
        ))}
      </CapsuleTabs>
      <div className="goods-detail-package">
        <span>
          {level.specPackage?.split('*')[0]} {conversion && <b>{conversion}</b>}
        </span>
        <Button size="small" color={isOnShelf ? 'default' : 'primary'} onClick={() => onShelve(level)}>
          {isOnShelf ? '下架' : '上架'}
        </Button>
      </div>
      <Details
        lines={[
          ['零售价', `￥${toThousands(level.retailPrice)}`],
          ['进货价', `￥${toThousands(level.costPrice)}`],
          ['会员价', `￥${toThousands(level.memberPrice)}`],
          ['批发价', `￥${toThousands(level.tradePrice)}`],
          goodsKeys.yajinKg.get() === true && ['押金', `￥${toThousands(deposit)}`],
        ]}
      />
    </section>
  )
}
