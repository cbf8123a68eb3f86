/*
 * Describes the branches of a chain as one kind of binding, for code that handles bindings in
 * general. The permission list serves twice: inside `branches`, and by itself where a page needs
 * the `name` of each line.
 */
import { SmsSendType } from '../../core/servers/smsCode'
import { type BindingKind, deliveryProcess, type Permission } from '../../suppliers/bindings/records'

/** What a chain head grants a branch; `name` heads the line of the branch's detail. */
export const branchPermissions: (Permission & { name: string })[] = [
  { field: 'isGoodsState', label: '是否可以查看商品进货价：', name: '查看商品进货价权限' },
  { field: 'isSetAccount', label: '是否可以设置会员账款：', name: '设置会员账款权限' },
  { field: 'isSetAccountToExcel', label: '是否可以导出会员账款：', name: '导出会员账款权限' },
  { field: 'isSetModify', label: '是否可以编辑会员资料：', name: '编辑会员权限' },
  { field: 'isSetDelete', label: '是否可以删除会员：', name: '删除会员权限' },
  { field: 'isSetDeleteAll', label: '是否可以批量删除会员：', name: '批量删除会员权限' },
  { field: 'isSetCreditAmount', label: '是否可以设置会员赊销额度：', name: '设置会员赊销额度权限' },
  { ...deliveryProcess, name: '设置配送模式' },
]

/**
 * Carries the full permission list, delivery process included; a page that wants fewer filters its
 * own copy.
 */
export const branches: BindingKind = {
  noun: '分店',
  isChainStore: true,
  sendType: SmsSendType.bindBranch,
  permissions: branchPermissions,
}
