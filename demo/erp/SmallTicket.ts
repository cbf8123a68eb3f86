import { type Action, ok } from '../erp'

/** Titles of the basic receipt settings; those behind "|" are switched off. */
const settings: Record<string, string> = {
  // Sale and purchase, then their returns.
  1: '标题 单据类型 销货单号 客户姓名 单据日期 原价总计（元） 会员价总计（元） 账户抵扣金额（元） 优惠后金额（元） 实付金额（元） 欠款/找零（元） 本次积分 累计积分 结束语 服务电话 小票数 | 二维码显示 处方信息 会员账户余额',
  2: '标题 单据类型 退货单号 客户姓名 单据日期 退货总额（元） 实退金额 退货账户金额 退款方式 积分扣除 剩余积分 结束语 服务电话 小票数 | 二维码显示 会员账户余额',
  5: '标题 单据类型 进货单号 供应商 单据日期 总计（元） 实付金额（元） 结束语 服务电话 小票数 | 二维码显示',
  6: '标题 单据类型 退货单号 供应商 单据日期 退货总额（元） 实退金额 结束语 服务电话 小票数',
}

export const SystemSmallTicketList: Action = ({ world, user, query }) => {
  const type = query.get('type') ?? '1'
  const store = world.stores.find(known => known.id === user.storeId)!
  const texts: Record<string, string> = {
    标题: store.storeName,
    结束语: '谢谢惠顾，欢迎再次光临',
    服务电话: store.contactInformation,
    小票数: '1',
  }
  const [on, off = ''] = settings[type].split(' | ')
  const item = (isSelect: boolean) => (title: string, index: number) => ({
    id: `ticket-${type}-${title}`,
    title,
    isSelect,
    text: texts[title] ?? '',
    isText: title in texts,
    sort: index + 1,
  })
  return ok([...on.split(' ').map(item(true)), ...off.split(' ').filter(Boolean).map(item(false))])
}

/** Brings the first template of a type back. */
export const Del: Action = ({ world, user, query }) => {
  world.receiptTemplates.delete(`${user.storeId} ${query.get('type')}`)
  return ok(true)
}
