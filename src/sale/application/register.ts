/** What the pesticide register knows of the goods of a sale. Each number is asked once, all at once, with the page covered. */
import { $http } from '../../core/servers/server'
import { loading } from '../../core/tell'
import { registrationOf } from '../note/note'
import type { Marks } from './application'

type Registered = Parameters<typeof registrationOf>[0][]

/** The server tells a pesticide for cowpeas by this text alone. */
const COWPEA_MSG = '豇豆用药用途必需填写,农药监管必需！'

async function askEach<Answer>(goods: Registered, ask: (number: string) => Promise<Answer>) {
  const asked = [...new Set(goods.map(registrationOf))].map(async number => [number, await ask(number)] as const)
  return Object.fromEntries(await loading(Promise.all(asked), { covered: true }))
}

export const vegetableMarks = (goods: Registered): Promise<Marks> =>
  askEach(goods, async number => {
    const url = `/Api/GoodsBase/GetPesticideVegetableEntity?registrationNo=${encodeURIComponent(number)}`
    const { data, msg } = await $http<{ registrationNo?: string | null }>({ url })
    if (data?.registrationNo !== number.toUpperCase()) return undefined
    return msg === COWPEA_MSG ? 'cowpea' : 'vegetable'
  })

export const offeredCrops = (goods: Registered) =>
  askEach(goods, async number => {
    const url = `/Api/Goods/GetGoodsInfoByRegisterNumber?registerNumber=${encodeURIComponent(number)}&type=0`
    const { dataExtend } = await $http<unknown, (string | null)[] | null>({ url })
    return [...new Set(dataExtend?.flatMap(crop => crop?.trim() || []))]
  })
