/** What tells one kind of counter sale from another. Picker, checkout, payment and receipt are the same for all. */
import { mayPurchase } from '../account/menu'
import { cartKeys } from '../cart/keys'
import { roundCount } from '../cart/quantity'
import type { Count, GiftLine } from '../cart/records'
import { host } from '../core/host/host'
import { open } from '../core/navigation/address'
import { $http } from '../core/servers/server'
import type { Flow } from '../core/storage/flow'
import type { Entry } from '../core/storage/keyForms'
import { confirm, toast } from '../core/tell'
import { decimal } from '../core/values/money'
import { now } from '../core/values/time'
import type { MemberRecord } from '../members/records'
import { earliestInMonth } from '../ui/forms/backdating'
import { retailFlow, saleKeys, wholesaleFlow } from './keys'
import { type LineRules, retailLines, wholesaleLines } from './lineRules'
import type { FirstUsage } from './note/note'
import { type OrderBuilder, retailOrder, type Sale, wholesaleOrder } from './payment/order'
import type { PaymentEvent, Question, TerminalWay } from './payment/payment'
import { retailStops, wholesaleStops } from './payment/regulations'
import { retailReceipt, type SaleReceipt, wholesaleReceipt } from './payment/saleReceipt'
import {
  applyRules,
  type CounterSale,
  cartSteps,
  demandBuyer,
  demandBuyerWhereNamed,
  moneySteps,
  photographBuyer,
  type Step,
} from './payment/steps'
import { classesWithRestricted, downReverses, type Sorting, saleClasses, upReverses } from './picker/pickerRows'
import { memberPrices, type Price, type SalePrices, tradePrices } from './prices'
import type { CartLine } from './records'

export interface SaleProfile {
  /** Begins the titles of its pages. */
  name: string
  pages: Record<'picker' | 'buyer' | 'checkout' | 'giftForm' | 'giftGoods', string>
  flow: Flow
  keys: {
    cart: Entry<CartLine[]>
    cartFor: Entry<string>
    gifts: Entry<GiftLine[]>
    buyer: Entry<MemberRecord>
    prints: Entry<boolean>
    /** What else is removed when the sale is done or given up. */
    others: { remove(): void }[]
  }
  prices(buyer: MemberRecord): SalePrices
  lines: LineRules
  /** Its cart may come from a store prescription or a dosing formula. */
  sellsPrescriptions: boolean
  /** The buyer is chosen before the goods: a sale begins on his page, and the next one too. */
  beginsWithBuyer?: boolean

  picker: {
    /** The price that the cart adds up; the buyer is mostly unknown yet. */
    listPrice: Price
    classes: typeof saleClasses
    /** A class stays in force when the stock is loaded again. */
    keepsClass: boolean
    sorting: Sorting
    /** Another package level is listed where the tapped one stood, not at its own place. */
    tradesPlaces: boolean
    /** Says what is left of a level in the pack dialog. */
    packStockLabel: string
    /** A goods without stock was tapped. */
    onSoldOut(): Promise<void> | void
  }

  checkout: {
    /** Nothing is sold until a buyer was chosen, be it the anonymous one. */
    needsBuyer: boolean
    /** A deleted line sets the discount back to 0. */
    endsDiscount?: boolean
    /** A discount of -5 is read as 5, and not as 0. */
    dropsMinus?: boolean
    /** How a count typed into the gift dialog is kept. */
    giftCount(typed: string): Count
    /** Customer display, cash drawer and identity-card reader are used where the device has them. */
    usesCounterDevices: boolean
    /** With the receipt switch on, a phone asks for its printer as the page opens, and not only at the tap. */
    choosesPrinterOnEntry: boolean
    /** The desktop terminal asks too, although it has a printer built in. */
    choosesPrinterOnDesktop?: boolean
    /** The first minute that it may be dated, where that is not the store's own limit. */
    earliestTime?(serverTime: Date): string
    /** It carries a prescription note, whose rows begin with this usage. */
    note?: FirstUsage
    /** It asks for the crops of application where the region wants them. */
    recordsCrops: boolean
    /** Its orders move neither balance nor points. */
    movesNoAccount?: boolean
    /** What the server is asked as the page opens, though no control shows the answer. */
    onOpen?(): void
  }

  payment: {
    /** Where the order is booked. */
    url: string
    order: OrderBuilder
    /** All that stands between the tap that submits a sale and its payment, in this order. */
    steps: Step<CounterSale>[]
    /** Asked before money is collected online. */
    collection: Question
    /** Cash goes through the payment terminal too. */
    terminalTakesCash: boolean
    /** Absent where the terminal takes no money at all. */
    askTerminal?(way: TerminalWay, fen: number, orderId: string): void
    /** Charges a payment code through a service of its own; the store's pay ways then play no part. */
    charge?(sale: Sale, code: string): Promise<PaymentEvent>
    receipt: SaleReceipt
    doneText: string
  }
}

export const retail: SaleProfile = {
  name: '零售',
  pages: {
    picker: 'xiaoshou_lingshou_xzhp',
    buyer: 'xiaoshou_lingshou_xzhy',
    checkout: 'xiaoshou_lingshou',
    giftForm: 'xiaoshou_lingshou_addZengPing',
    giftGoods: 'xiaoshou_lingshou_addZengPing_list',
  },
  flow: retailFlow,
  keys: {
    cart: cartKeys.xs_ls_gwc.sale as Entry<CartLine[]>,
    cartFor: saleKeys.retailCartFor,
    gifts: cartKeys.xs_ls_zp,
    buyer: cartKeys.xs_ls_memeber as Entry<MemberRecord>,
    prints: saleKeys.saleOrderPrintShow,
    others: [saleKeys.myDocter, saleKeys.myDocterId],
  },
  prices: memberPrices,
  lines: retailLines,
  sellsPrescriptions: true,
  picker: {
    listPrice: 'retailPrice',
    classes: classesWithRestricted,
    keepsClass: true,
    sorting: { ...downReverses, stored: saleKeys.sortStorage },
    tradesPlaces: true,
    packStockLabel: '剩余可选：',
    async onSoldOut() {
      if (!mayPurchase()) return toast('库存不足')
      if (await confirm('该商品库存为0，是否去进货？', { title: '库存不足' })) open('jinhuo_wyjh_xzhp')
    },
  },
  checkout: {
    needsBuyer: false,
    endsDiscount: true,
    giftCount: typed => decimal(typed).toFixed(3),
    usesCounterDevices: true,
    choosesPrinterOnEntry: true,
    note: 'none',
    recordsCrops: true,
  },
  payment: {
    url: '/Api/RetailSalesOrder/Add',
    order: retailOrder,
    steps: [demandBuyerWhereNamed, ...cartSteps, ...moneySteps, applyRules(retailStops), photographBuyer],
    collection: {
      title: '请选择收款方式',
      content: '店主扫码后提醒客户尽快支付！否则60秒后系统将自动撤单！',
      answers: [
        { text: '扫码支付', event: { type: 'wayChosen', way: '聚合扫码支付' } },
        { text: '银行卡支付', event: { type: 'wayChosen', way: '消费' } },
        { text: '取消', event: { type: 'declined' } },
      ],
    },
    terminalTakesCash: true,
    askTerminal: (way, fen, orderId) => host()?.newLandPay?.(way, fen, orderId, ''),
    receipt: retailReceipt,
    doneText: '订单生成成功',
  },
}

export const wholesale: SaleProfile = {
  name: '批发',
  pages: {
    picker: 'xiaoshou_pifa_xzhp',
    buyer: 'xiaoshou_pifa_xzhy',
    checkout: 'xiaoshou_pifa',
    giftForm: 'xiaoshou_pifa_addZengPing',
    giftGoods: 'xiaoshou_pifa_addZengPing_list',
  },
  flow: wholesaleFlow,
  keys: {
    cart: saleKeys.xs_pf_gwc,
    cartFor: saleKeys.wholesaleCartFor,
    gifts: saleKeys.xs_pf_zp,
    buyer: saleKeys.xs_pf_memeber,
    prints: saleKeys.retailOrderPrintShow,
    others: [saleKeys.xs_yw_memeber],
  },
  prices: tradePrices,
  lines: wholesaleLines,
  sellsPrescriptions: false,
  picker: {
    listPrice: 'tradePrice',
    classes: saleClasses,
    keepsClass: false,
    sorting: upReverses,
    tradesPlaces: false,
    packStockLabel: ' 库存：',
    onSoldOut: () => toast('该商品库存为0，请先调整商品库存'),
  },
  checkout: {
    needsBuyer: true,
    giftCount: roundCount,
    usesCounterDevices: false,
    choosesPrinterOnEntry: false,
    choosesPrinterOnDesktop: true,
    // By the device's clock.
    earliestTime: () => earliestInMonth(now()),
    recordsCrops: false,
    onOpen: () => $http({ url: '/Api/WholeSalesOrder/GoodsSearch', lostMsg: '' }),
  },
  payment: {
    url: '/Api/WholeSalesOrder/Add',
    order: wholesaleOrder,
    steps: [demandBuyer, ...cartSteps, ...moneySteps, applyRules(wholesaleStops)],
    collection: {
      content: '请店主尽快扫码收款！否则在60秒内系统自动撤单！',
      answers: [
        { text: '确定', event: { type: 'wayChosen', way: '聚合扫码支付' } },
        { text: '取消', event: { type: 'declined' } },
      ],
    },
    terminalTakesCash: false,
    askTerminal: (_, fen, orderId) => host()?.newlandTransaction?.('1', fen, orderId),
    receipt: wholesaleReceipt,
    doneText: '订单生成成功！',
  },
}
