/*
 * Writes the same two settings in the form for sales and in that for returns, and reads each back:
 * the lists differ in the key that holds the title, the records in the names of some flags.
 */
import { expect, test } from 'vitest'
import { xiaopiaoData_Set, xiaopiaoData_SetTui, xiaopiaoData_tuihuo, xiaopiaoData_xiaoshou } from './settings'

const items = [
  { title: '服务电话', isSelect: true, text: '0571-88001234' },
  { title: '结束语', isSelect: false, text: '谢谢惠顾' },
]

test('kept settings are read back by their titles, and absent ones stay unset', () => {
  const sale = xiaopiaoData_xiaoshou(xiaopiaoData_Set(items))
  expect(sale).toEqual({ telphoneShow: true, phone: '0571-88001234', thkTextShow: false, thkLabel: '谢谢惠顾' })
  const returned = xiaopiaoData_tuihuo(xiaopiaoData_SetTui(items))
  expect(returned).toEqual({ reTelphoneShow: true, phone: '0571-88001234', reThkTextShow: false, thkLabel: '谢谢惠顾' })
  expect(xiaopiaoData_xiaoshou(undefined)).toEqual({})
})
