const labels = {
  approvalStatus: ['未审批', '已审批'],
  activityStatus: ['正常', '停止'],
  goodsType: { 1: '农药', 2: '兽药', 3: '种子', 4: '肥料', 5: '饲料', 9: '其他' },
  optionType: ['未改变', '新增', '修改', '删除'],
}

type Coded = keyof typeof labels

/** What a record's code stands for; nothing for an unknown one. */
export function statusByStr(field: Coded, record: { [Field in Coded]?: number | null }): string {
  const code = record[field]
  const known: Record<number, string | undefined> = labels[field]
  return (typeof code === 'number' && known[code]) || ''
}
