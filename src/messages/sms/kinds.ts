/** The server's codes for what a message is about, and for how far it has come. */
export const templateTypes: Record<number, string> = {
  1: '优惠促销',
  2: '优惠券',
  3: '节日祝福',
  4: '新品上市',
  5: '自定义模板类',
}

export const sendStates: Record<number, string> = { 1: '已发送', 3: '发送成功', 4: '发送失败' }
