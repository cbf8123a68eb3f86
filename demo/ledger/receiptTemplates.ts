/** The receipts' first templates, by type: 1 sale, 2 sale return, 5 purchase, 6 purchase return. */
import type { ReceiptTemplateItem } from '../../src/receipts/records'
import type { Seed } from './world'

declare module './world' {
  interface World {
    /** Receipt templates that a store has changed, by store and type. */
    receiptTemplates: Map<string, ReceiptTemplateItem[]>
  }
}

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
表体信息|字体大小|12
表尾信息|原价总计（元）|TotalAmount
表尾信息|会员价总计（元）|MemberAmount
表尾信息|优惠金额（元）|TotalDiscountAmount
表尾信息|优惠后金额（元）|PayAmount
表尾信息|账户抵扣金额（元）|AccountDeductibleAmount
表尾信息|实付金额（元）|ActualPayAmount
表尾信息|欠款/找零（元）|UppaidAmount
表尾信息|押金（元）|ActualDepositAmount|-
表尾信息|会员账户余额|MemberTotalAmount
表尾信息|本次积分|TotalScore
表尾信息|累计积分|MemberTotalScore
表尾信息|处方信息||-
表尾信息|服务电话|telPhone
表尾信息|结束语|strWelcome
表尾信息|字体大小|12
打印配置|小票数|2
打印配置|二维码显示|`,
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
表尾信息|服务电话|telPhone
表尾信息|结束语|strWelcome
表尾信息|字体大小|12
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
表尾信息|服务电话|telPhone
表尾信息|结束语|strWelcome
表尾信息|字体大小|12
内容排版|字体大小|12
内容排版|商品分隔线|0
内容排版|表头列数|1
内容排版|表尾列数|1
打印配置|小票数|2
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
表尾信息|服务电话|telPhone
表尾信息|结束语|strWelcome
表尾信息|字体大小|12
打印配置|二维码显示||-`,
}

/** The template of a type as a store finds it before it changes anything. */
export function firstTemplate(type: string, storeName: string): ReceiptTemplateItem[] {
  const rows = (templates[type] ?? '').trim().split('\n')
  const firstOf = (section: string) => rows.findIndex(row => row.startsWith(section))
  return rows.map((row, index) => {
    const [ticketType, title, setting, off] = row.split('|')
    const text = setting.replace('{store}', storeName)
    return {
      id: `template-${type}-${index + 1}`,
      title,
      titleAlias: '',
      ticketType: ticketType as ReceiptTemplateItem['ticketType'],
      text,
      showValue: text,
      isSelect: off !== '-',
      sort: index - firstOf(ticketType) + 1,
      parentNodeType: null,
    }
  })
}
