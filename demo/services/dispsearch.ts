/** The query service: registered pesticides, as the shop's own goods show them. */
import { type Answer, bodyOf, type Call, json } from '../http'
import type { World } from '../ledger/world'

// biome-ignore lint/suspicious/noExplicitAny: bodies come as the client wrote them
const actions: Record<string, (world: World, body: any) => unknown> = {
  '/search_by_RegistrationNo': (world, { RegistrationNo }) => {
    const goods = world.goods.find(({ registerNumber }) => registerNumber === RegistrationNo)
    return (
      goods && {
        Id: goods.baseGoodsId,
        RegisterNumber: goods.registerNumber,
        RegisterName: goods.registerName,
        Enterprise: goods.manufacturerName,
        EnterpriseId: goods.manufacturerId,
        Category: goods.goodsCategoryName,
      }
    )
  },
}

export function answer(call: Call): Answer {
  const { world, path } = call
  const action = actions[path]
  if (!action) return json({ code: 0, msg: `演示查询服务还没有 ${path}`, data: null })
  const data = action(world, bodyOf(call))
  return json(data ? { code: 1, msg: '', data } : { code: 0, msg: '未查询到相关信息', data: null })
}
