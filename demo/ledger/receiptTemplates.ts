/** The receipts' first templates, by type: 1 sale, 2 sale return, 5 purchase, 6 purchase return. */
import type { ReceiptTemplateItem } from '../../src/receipts/records'
import { refuse } from '../refuse'
import type { Store } from './stores'
import type { Seed, World } from './world'

/**
 * Serves a store its receipt template for a type: the changed one if it has saved any, otherwise
 * one parsed from the built-in rows. Nothing is stored until keepTemplate runs, and from then on
 * the saved copy hides the built-in one for that store and type. Item ids carry the type in their
 * text, in parsed rows as well as in labels added later, because typeOfItems reads it back from
 * there.
 */
declare module './world' {
  interface World {
    /** Receipt templates that a store has changed, by store and type. */
    receiptTemplates: Map<string, ReceiptTemplateItem[]>
  }
}

/**
 * Empty at first, so every store begins with the built-in templates.
 */
export const seed: Seed = { receiptTemplates: () => new Map() }

/** Section, title, what the item prints or is set to, and "-" for what is switched off. */
const templates: Record<string, string> = {
  1: `
标题样式|标题|{store}
标题样式|字体大小|16
标题样式|加粗|1
表头信息|单据类型|OrderTypeName
表头信息|销货单号|OrderNo
表头信息|客户姓名|StoreMemberName
表头信息|客户电话|StoreMemberPhone|-
表头信息|客户地址|StoreMemberAddress|-
表头信息|单据日期|CreateTimeStr
表头信息|业务员|SalemanName
表头信息|字体大小|12
表体信息|商品名|GoodsName
表体信息|数量|Quantity
表体信息|原价|OriginalPrice
表体信息|会员价/批发价|goodsPrice
表体信息|小计(元)|memberAmount
表体信息|商品分类|GoodsCategoryName|-
表体信息|包装/规格|SpecPackage|-
表体信息|施用作物|useMedication|-
表体信息|字体大小|12
表尾信息|原价总计（元）|TotalAmount
表尾信息|会员价总计（元）|MemberAmount
表尾信息|优惠金额（元）|TotalDiscountAmount
表尾信息|优惠后金额（元）|PayAmount
表尾信息|账户抵扣金额（元）|AccountDeductibleAmount
表尾信息|实付金额（元）|ActualPayAmount
表尾信息|欠款/找零（元）|UppaidAmount
表尾信息|押金（元）|ActualDepositAmount
表尾信息|会员账户余额|MemberTotalAmount
表尾信息|本次积分|TotalScore
表尾信息|累计积分|MemberTotalScore
表尾信息|处方信息|
表尾信息|服务电话|{phone}
表尾信息|结束语|谢谢惠顾，欢迎再次光临
表尾信息|字体大小|12
内容排版|字体大小|12
内容排版|商品分隔线|0
内容排版|表头列数|1
内容排版|表尾列数|1
打印配置|小票数|2
打印配置|二维码显示||-`,
  2: `
标题样式|标题|{store}
标题样式|字体大小|16
标题样式|加粗|1
表头信息|单据类型|OrderTypeName
表头信息|退货单号|OrderNo
表头信息|摘要|
表头信息|客户姓名|StoreMemberName
表头信息|客户地址|StoreMemberAddress|-
表头信息|单据日期|CreateTimeStr
表头信息|业务员|SalemanName
表头信息|字体大小|12
表体信息|商品名|GoodsName
表体信息|数量|Quantity
表体信息|售价|GoodsCostPrice
表体信息|退货价|GoodsRetrunPrice
表体信息|小计(元)|GoodsSumPrice
表体信息|字体大小|12
表尾信息|退货总额（元）|TotalReturnAmount
表尾信息|实退金额|ActualReturnAmount
表尾信息|退款方式|refundMethodName
表尾信息|会员账户余额|MemberTotalAmount
表尾信息|积分扣除|TotalScore
表尾信息|剩余积分|MemberTotalScore
表尾信息|服务电话|{phone}
表尾信息|结束语|谢谢惠顾，欢迎再次光临
表尾信息|字体大小|12
打印配置|小票数|1
打印配置|二维码显示||-`,
  5: `
标题样式|标题|{store}
标题样式|字体大小|16
标题样式|加粗|1
表头信息|单据类型|OrderTypeName
表头信息|进货单号|OrderNo
表头信息|供应商|StoreSupplierName
表头信息|联系人|StoreSupplierContactName|-
表头信息|联系电话|StoreSupplierPhone|-
表头信息|供应商地址|StoreSupplierAddress|-
表头信息|单据日期|CreateTimeStr
表头信息|字体大小|12
表体信息|商品名|GoodsName
表体信息|数量|Quantity
表体信息|进价|BaseGoodsPurchasePrice
表体信息|小计(元)|GoodsPurchasePrice
表体信息|字体大小|12
表尾信息|总计（元）|TotalAmount
表尾信息|优惠金额（元）|TotalDiscountAmount
表尾信息|优惠后金额（元）|PayAmount
表尾信息|账户抵扣金额（元）|AccountDeductibleAmount
表尾信息|实付金额（元）|ActualPayAmount
表尾信息|欠款/找零（元）|UppaidAmount
表尾信息|服务电话|{phone}
表尾信息|结束语|谢谢惠顾，欢迎再次光临
表尾信息|字体大小|12
内容排版|字体大小|12
内容排版|商品分隔线|0
内容排版|表头列数|1
内容排版|表尾列数|1
打印配置|小票数|1
打印配置|二维码显示||-`,
  6: `
标题样式|标题|{store}
标题样式|字体大小|16
标题样式|加粗|1
表头信息|单据类型|OrderTypeName
表头信息|退货单号|OrderNo
表头信息|摘要|退货出库
表头信息|供应商|StoreSupplierName
表头信息|联系人|StoreSupplierContactName|-
表头信息|联系电话|StoreSupplierPhone|-
表头信息|单据日期|CreateTimeStr
表头信息|字体大小|12
表体信息|商品名|GoodsName
表体信息|数量|Quantity
表体信息|进价|goodsPurchasePrice
表体信息|退货价|goodsRetrunPrice
表体信息|小计(元)|goodsSumPrice
表体信息|字体大小|12
表尾信息|退货总额（元）|totalAmount
表尾信息|实退金额|returnAmount
表尾信息|退款方式|refundMethodName
表尾信息|服务电话|{phone}
表尾信息|结束语|谢谢惠顾，欢迎再次光临
表尾信息|字体大小|12
打印配置|小票数|1
打印配置|二维码显示||-`,
}

/** What a preview shows of an item, by its title; of a setting or a text it shows that itself. */
const samples: Record<string, unknown> = {
  销货单号: 'LS202605180012',
  进货单号: 'JH202605180003',
  退货单号: 'TH202605180001',
  客户姓名: '陈大山',
  客户电话: '13900001234',
  客户地址: '径山镇小古城村',
  供应商: '浙北农资批发部',
  联系人: '周经理',
  联系电话: '0572-2001001',
  供应商地址: '农资市场12号',
  单据日期: '2026-05-18 09:30:00',
  业务员: '李小燕',
  摘要: '退货',
  商品名: '尿素[40千克/袋]',
  商品分类: '氮肥',
  '包装/规格': '40千克/袋',
  施用作物: '水稻',
  数量: '2',
  原价: '110.00',
  '会员价/批发价': '100.00',
  售价: '100.00',
  进价: '100.00',
  退货价: '100.00',
  '原价总计（元）': '220.00',
  '优惠金额（元）': '0.00',
  '账户抵扣金额（元）': '0.00',
  '欠款/找零（元）': '0.00',
  '押金（元）': '0.00',
  退款方式: '现金',
  会员账户余额: '500.00',
  本次积分: '200',
  积分扣除: '200',
  累计积分: '1,860',
  剩余积分: '1,660',
  处方信息: {
    pest: { plantName: '水稻', growthPhaseName: '分蘖期', pestName: '稻飞虱', dosage: '30' },
    recipelList: [{ goodsName: '吡蚜酮', usageMethod: '兑水喷雾', consideration: '避开高温时段' }],
  },
}
/**
 * Needs an entry for each type in templates, or the preview of 单据类型 has no value.
 */
const sampleKinds: Record<string, string> = { 1: '零售小票', 2: '退货小票', 5: '进货小票', 6: '进货退货小票' }

/**
 * The kind of receipt depends on the type, so it is settled before the samples by title. A title
 * without a sample shows 200.00 if its text names an amount or a price, as 会员价总计（元） does with
 * MemberAmount. Anything else, such as a font size or the closing words, shows its own text.
 */
function sampleOf(type: string, title: string, text: string) {
  if (title === '单据类型') return sampleKinds[type]
  return samples[title] ?? (/Amount|Price/.test(text) ? '200.00' : text)
}

/** The template of a type as a store finds it before it changes anything. */
function firstTemplate(type: string, store: Store): ReceiptTemplateItem[] {
  // The built-in texts begin with a line break. Without the trim the first row would be empty, and
  // its missing setting would make the replacing below fail.
  const rows = (templates[type] ?? refuse('小票模板不存在')).trim().split('\n')
  // Sorting starts again at 1 in each section: 单据类型 is the fourth row of type 1 but the first of
  // 表头信息, so it gets 3 - 3 + 1 = 1. The rows of a section must therefore stand together.
  const firstOf = (section: string) => rows.findIndex(row => row.startsWith(section))
  return rows.map((row, index) => {
    // Most rows have three parts, which leaves off undefined and the item switched on. A row
    // ending in "||-" has an empty setting and is switched off.
    const [ticketType, title, setting, off] = row.split('|')
    // Store name and phone are filled in at each call, so an unchanged template follows the
    // store's present data, while a saved one keeps the texts it was saved with.
    const text = setting.replace('{store}', store.storeName).replace('{phone}', store.contactInformation)
    return {
      id: `template-${type}-${index + 1}`,
      title,
      titleAlias: '',
      ticketType: ticketType as ReceiptTemplateItem['ticketType'],
      text,
      showValue: sampleOf(type, title, text),
      isSelect: off !== '-',
      isText: ['标题', '服务电话', '结束语', '小票数'].includes(title),
      isAloneRow: false,
      sort: index - firstOf(ticketType) + 1,
      parentNode: null,
      parentNodeType: null,
      type: Number(type),
    }
  })
}

/**
 * The key is store id, space, type, and must be spelt as in keepTemplate. A saved template is
 * returned whole, not merged with the built-in rows.
 */
export const templateOf = (world: World, store: Store, type: string) =>
  world.receiptTemplates.get(`${store.id} ${type}`) ?? firstTemplate(type, store)

/** The type of the template that items come from. Only their ids tell it: a new label has none, and any `type`. */
export const typeOfItems = (items: { id?: string }[]) =>
  items.map(({ id }) => /^template-(\d)-/.exec(id ?? '')?.[1]).find(Boolean) ?? refuse('小票模板不存在')

/** The title, its size and the store's own texts are printed as they were set. */
export function keepTemplate(world: World, store: Store, type: string, items: ReceiptTemplateItem[]) {
  // Replaces the store's whole template of this type, so an item missing from the list is gone. A
  // new label gets an id with the type in it, and without a sort it takes the number of items: as
  // one of 41 it gets 41.
  world.receiptTemplates.set(
    `${store.id} ${type}`,
    items.map(item => ({
      ...item,
      id: item.id || world.newId(`template-${type}-`),
      sort: item.sort || items.length,
      showValue: item.ticketType === '标题样式' || item.isText ? item.text : item.showValue,
    })),
  )
}
