/*
 * Builds a subsidised sale. One sale object holds the choices, the goods on offer and the cart; it
 * is resumed from stored keys on entry and stored again after each change, which is how the
 * confirmation page gets it. Project, farmer and crop are chosen in that order, then `renew`
 * fetches goods and quota, and `askFor` puts checked lines into the cart. Steps that would empty a
 * filled cart ask first. Entering with an empty cart also goes through the sales whose outcome is
 * unknown.
 */
import { useEffect, useState } from 'react'
import { getStoreInfo } from '../../account/ownStore'
import { mayClearCart } from '../../cart/Cart'
import { GoodsRow, Stepper } from '../../cart/GoodsRow'
import { inTurn } from '../../cart/inTurn'
import { PickerPage } from '../../cart/PickerPage'
import { quitOrders } from '../../cart/quitOrders'
import { back, getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { unanswered } from '../../core/servers/doubtRules'
import { settleDoubts } from '../../core/servers/doubts'
import { orElse } from '../../core/servers/server'
import { choose, loading, passes, toast } from '../../core/tell'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { packageText } from '../../goods/packageText'
import { pickOption } from '../../ui/choices/pickOption'
import { HeldList } from '../../ui/lists/HeldList'
import type { Loading } from '../../ui/useLoading'
import { useWayBack } from '../../ui/useWayBack'
import { cartTotal, withAmounts } from '../amounts'
import { printSlip } from '../Confirmation'
import { factsOf, loosePrices, priceText } from '../cards'
import { forgetSale, saleFlow, subsidyDrafts, subsidyKeys } from '../keys'
import { AfterSignIn } from '../point/AfterSignIn'
import { getPointProjects, getServicePointId } from '../point/pointWork'
import { constructPrintData, type SlipFacts } from '../receipts'
import type { Crop, SubsidyCartLine, SubsidyFarmer, SubsidyGoods, SubsidyProject, SubsidyQuota } from '../records'
import { dosageOf, lineChecks } from '../sale/limits'
import { askSaleLine } from '../sale/lineDialog'
import { salesInDoubt } from '../sale/openSales'
import { SaleChoices } from '../sale/SaleChoices'
import {
  cartOf,
  emptySale,
  goodsQuery,
  isSameLine,
  resumedSale,
  withCrop,
  withLine,
  withOffer,
  withoutLines,
} from '../sale/sale'
import { $rows, $subsidy } from '../server'

const title = '补贴销售'

export default () => (
  <AfterSignIn title={title} ask={getPoint}>
    {point => <SubsidisedSale {...point} />}
  </AfterSignIn>
)

/**
 * The two requests run one after the other, because the projects are asked for by the id that the
 * first one gives.
 */
async function getPoint() {
  const orgId = await getServicePointId()
  return { orgId, projects: await getPointProjects(orgId) }
}

const getCrops = ({ farmerId }: SubsidyFarmer) =>
  $rows<Crop>({ url: '/api/Goods/GetFarmerCropsList', data: { farmerId, name: '' } })

function whatWasLeft() {
  const [info, project] = [subsidyKeys.subRetail_info.get(), subsidyKeys.project.get()]
  // The project stored on the way to the farmers takes precedence over that of the stored sale.
  // The farmer's draft is kept per project, so the project has to be settled first.
  const farmer = subsidyDrafts.farmer((project ?? info?.project)?.id ?? '').get()
  // Opened anew, the page may be for the next customer.
  const isSameVisit = getUrlParam('run') === saleFlow.run()
  // The cart survives only if the address carries the current run and the flag is set. `next`
  // removes the flag, and the confirmation sets it again when the user wants to add goods.
  return { info, project, farmer, keepsCart: isSameVisit && subsidyKeys.subRetail_backType.get() }
}

/**
 * The answer is compared by its text below, so button and comparison share these constants.
 */
const [PRINTS, FOUND] = ['已成功，打印小票', '已成功，不打印']

/** Asks about each sale without an answer. The slip that the farmer signs can be printed nowhere else. */
async function settleLostSales() {
  for (const doubt of salesInDoubt()) {
    const question = `${unanswered(doubt)}请先在“补贴订单”中核对。`
    const answer = await choose(question, '结果未知', [PRINTS, FOUND, '没有生成'])
    // Closing the question ends the whole round: this sale and those after it stay unsettled.
    if (!answer) return
    // Each of the three answers settles the doubt, 没有生成 included; only the first goes on to print.
    settleDoubts([doubt])
    if (answer !== PRINTS) continue
    // If the store's data cannot be had, {} takes its place and the slip is still printed.
    const store = await getStoreInfo({ outlivesPage: true }).catch(orElse({}))
    // Rebuilt from the facts kept with the booking. The time comes from the doubt, so the slip
    // does not carry the moment of this later printing.
    printSlip(constructPrintData({ ...(doubt.keep as SlipFacts), store, time: doubt.time }))
  }
}

/** Fills a cart with what one farmer may buy for one crop under one project. */
function SubsidisedSale({ orgId, projects }: { orgId: string; projects: SubsidyProject[] }) {
  const [sale, setSale] = useState(() => resumedSale(orgId, projects, whatWasLeft()))
  const [phase, setPhase] = useState<Loading['phase']>('loaded')
  const total = cartTotal(cartOf(sale))
  const lines = withAmounts(cartOf(sale), total)

  async function loadCrops(farmer: SubsidyFarmer) {
    const cropList = await getCrops(farmer)
    // An answer that arrives after another farmer was picked leaves the sale alone. The list is
    // returned either way, since pickCrop waits for it.
    setSale(current => (current.farmer === farmer ? { ...current, cropList } : current))
    return cropList
  }
  useEffect(() => void (sale.farmer && loadCrops(sale.farmer)), [])

  // What the cart still holds is asked about on its confirmation.
  useEffect(() => void (lines.length === 0 && settleLostSales()), [])

  /** The page is covered meanwhile, or a line could be taken at the price and within the quota of before. */
  async function renew() {
    const request = { url: '/api/Goods/GetList', data: goodsQuery(sale), loading: 'covered' } as const
    const answer = await $subsidy<SubsidyGoods[], SubsidyQuota | null>(request).catch(orElse(undefined))
    // withOffer gets the newest sale as well as the one the request was made for. A failed request
    // changes nothing here and gives undefined, from which `query` tells that it failed.
    if (answer) setSale(current => withOffer(current, sale, answer.data, answer.dataExtend))
    return answer
  }

  // A colleague may have sold to the same farmer since, which the server tells only as it refuses the order.
  useEffect(() => void (sale.saleModel && sale.crop && renew()), [])

  // A reload finds the sale as it is, and so does a look at the farmers, unless another one is picked.
  useEffect(() => {
    subsidyKeys.subRetail_info.set(sale)
    subsidyKeys.subRetail_backType.set(true)
    // whatWasLeft compares this argument with the current run when the page is mounted again.
    keepArguments({ run: saleFlow.run() })
  }, [sale])

  // Serves the reset without a project and pickProject with the new one. A refusal returns before
  // anything is forgotten. The phase goes back to 'loaded', or the failure of an earlier query
  // would still show over the empty sale.
  async function beginAnew(project?: SubsidyProject) {
    if (!(await quitOrders(lines.length))) return
    forgetSale()
    setSale(emptySale(orgId, project))
    setPhase('loaded')
  }

  async function pickProject() {
    const project = await pickOption('选择项目', projects, ({ name }) => name ?? '')
    // Choosing the current project again keeps the cart and asks nothing.
    if (project && project.id !== sale.project?.id) await beginAnew(project)
  }

  function pickFarmer() {
    if (!sale.project) return toast('请先选择项目')
    // Tells whatWasLeft, on the way back, whose farmer draft to read.
    subsidyKeys.project.set(sale.project)
    open('subRetail_farmerList', { projectId: sale.project.id })
  }

  async function pickCrop() {
    if (!sale.farmer) return toast('请先选择农户')
    // The crops may still be on their way or have failed to load. They are then asked for again,
    // with the page covered until they are there.
    const crops = Array.isArray(sale.cropList)
      ? sale.cropList
      : await loading(loadCrops(sale.farmer), { covered: true })
    const crop = await pickOption('选择作物', crops, ({ plantName }) => plantName ?? '')
    // Closing the list or choosing the same crop again leaves the sale untouched.
    if (!crop || crop.plantId === sale.crop?.plantId) return
    if (await quitOrders(lines.length, '更换作物会清空已选商品，确定要放弃订单吗？'))
      setSale(current => withCrop(current, crop))
  }

  async function query() {
    setPhase('loading')
    // Success is judged by there being an answer, not by its rows, so an empty offer counts as
    // loaded and shows the empty text.
    setPhase((await renew()) ? 'loaded' : 'failed')
  }

  // Serves the goods list and the cart's edit button alike. Calls are keyed by the goods' id, so
  // lines of the same goods share one turn.
  const askFor = (goods: SubsidyCartLine) =>
    inTurn(goods.id, async () => {
      // A stock of 0 or less is turned down before the dialog opens.
      if (toMoney(goods.stock) <= 0) return toast('商品库存不足，请前往补贴-采购进货补充库存')
      const line = await askSaleLine(sale, goods)
      // The line has to pass the sale's limits before it enters the cart; closing the dialog adds
      // nothing.
      if (line && passes(lineChecks(sale), line)) setSale(current => withLine(current, line))
    })

  function next() {
    // The sale itself stays stored for the confirmation. Without this flag the cart would not be
    // resumed, unless the confirmation sets it again.
    subsidyKeys.subRetail_backType.remove()
    open('subRetail_confirmOrder')
  }

  // Forgets the sale only after the user agrees to give up the lines; an unfinished sale otherwise
  // stays stored.
  const leave = useWayBack(async () => {
    if (!(await quitOrders(lines.length))) return
    forgetSale()
    back()
  }, lines.length > 0)

  return (
    <PickerPage<SubsidyCartLine>
      title={title}
      onBack={leave}
      head={
        <SaleChoices
          sale={sale}
          onProject={pickProject}
          onFarmer={pickFarmer}
          onCrop={() => void inTurn('crop', pickCrop)}
          onQuery={query}
          onReset={() => beginAnew()}
        />
      }
      cart={{
        lines,
        total,
        currency: loosePrices,
        emptyMsg: '请选择商品',
        read: factsOf,
        edit: askFor,
        // withoutLines drops the lines for which the test is true: the same line here, and all of
        // them when the cart is cleared below.
        del: line => setSale(withoutLines(sale, other => isSameLine(other, line))),
        clear: async () => (await mayClearCart()) && setSale(withoutLines(sale, () => true)),
        next,
      }}
    >
      <HeldList
        rows={sale.goodsList.filter(row => row.init)}
        loading={{ phase, load: query }}
        emptyText={sale.crop && sale.saleModel ? '该作物没有可补贴的商品' : '请在“筛选”中选择项目、农户和作物后查询'}
      >
        {goods => {
          const name = goods.goodsName ?? ''
          const dosage = dosageOf(sale, goods)
          // The same goods can fill several lines, for example in different units. Lines of 2 袋
          // and 5 公斤 read 已选 2袋、5公斤.
          const chosen = lines.filter(({ id }) => id === goods.id).map(line => words`${line.saleCount}${line.saleUnit}`)
          // Plus, minus and a tap on the row all open the dialog; none of them changes a count
          // directly.
          const add = () => void askFor(goods)
          return (
            <GoodsRow
              name={name}
              goods={{}}
              picture={goods.goodsPic}
              onOpen={add}
              packages={chosen.length > 0 && <b className="number">已选 {chosen.join('、')}</b>}
              stepper={<Stepper name={name} onPlus={add} onMinus={add} />}
              facts={
                <>
                  <span>{packageText(goods)}</span>
                  <span>{words`库存 ${toMoney(goods.stock)}${goods.packageUnit}`}</span>
                  {dosage && <span>{words`每亩 ${dosage.useDosage}${dosage.useUnit}`}</span>}
                </>
              }
            >
              <span className="price">{priceText({ ...goods, saleUnit: goods.packageUnit })}</span>
            </GoodsRow>
          )
        }}
      </HeldList>
    </PickerPage>
  )
}
