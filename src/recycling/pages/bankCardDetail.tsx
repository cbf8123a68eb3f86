/*
 * Shows one bank card, found by the `id` in the address, and offers to edit or unbind it. Until a
 * record has come, the title action and the foot stay away and MissingRecord fills the body.
 * Unbinding runs inside `submit`, so the question, the delete and the way back are one piece of
 * work.
 */
import { Button } from 'antd-mobile'
import { back, getUrlParam, open } from '../../core/navigation/address'
import { success } from '../../core/tell'
import { yesNo } from '../../core/values/words'
import { TitleButton } from '../../ui/buttons'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { changeCard, getCard } from '../cards/cardWork'
import type { BankCardRecord } from '../records'

/**
 * The button lays the address's `id` over the loaded record, so the delete names the card the page
 * was opened with. A falsy result of changeCard ends here: no message, and the page stays.
 */
async function unbind(card: BankCardRecord) {
  if (!(await changeCard(card, 'Delete', '解绑', '确认解绑？'))) return
  success('解绑成功')
  back()
}

export default function BankCardDetail() {
  const id = getUrlParam('id')
  const record = useAnswer(() => getCard(id))
  const card = record.answer
  const { submit } = useSubmit()
  return (
    <Page
      title="银行卡详情"
      actions={card && <TitleButton onClick={() => open('bankCardAdd', { id })}>编辑</TitleButton>}
      foot={
        card && (
          <div className="page-buttons">
            <Button color="danger" fill="outline" onClick={() => submit(() => unbind({ ...card, id }))}>
              解绑
            </Button>
          </div>
        )
      }
    >
      {card ? (
        <Details
          lines={[
            ['银行卡号', card.bankCardNumber],
            ['持卡人姓名', card.cardName],
            ['银行名称', card.bankName],
            ['备注', card.remark],
            ['是否默认', yesNo(card.isDefault)],
          ]}
        />
      ) : (
        <MissingRecord loading={record} />
      )}
    </Page>
  )
}
