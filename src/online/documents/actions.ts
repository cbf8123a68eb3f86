import { open } from '../../core/navigation/address'
import type { RowAction } from './rules'
import { purchase, sell } from './settling'
import {
  cancel,
  chooseCourier,
  confirmGoods,
  confirmReturn,
  confirmTransfer,
  dispatch,
  receive,
  receiveReturn,
  type Step,
  ship,
} from './steps'

/** The button of each action that the rules may allow, and what it does. */
export const actions: Record<RowAction, { text: string; run: Step }> = {
  cancel: { text: '撤销订单', run: cancel },
  sell: { text: '销售', run: sell },
  purchase: { text: '进货', run: purchase },
  ship: { text: '发货', run: ship },
  receive: { text: '收货', run: receive },
  confirmTransfer: { text: '确认调货', run: confirmTransfer },
  confirmReturn: { text: '确认订单', run: confirmReturn },
  dispatch: { text: '发货', run: dispatch },
  receiveReturn: { text: '收货', run: receiveReturn },
  confirmGoods: { text: '确认订单', run: confirmGoods },
  chooseCourier: { text: '配送员', run: chooseCourier },
  showDelivery: { text: '配送单', run: async ({ id }) => open('shoppingDocumentsDetail', { id, isBtnShow: false }) },
}
