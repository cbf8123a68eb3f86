/*
 * Lets a member pay for goods with points. The current score is asked from the server first,
 * because it sets the limit for the form's checks and the text above the fields. The form then
 * books the exchange, and only after that is the member's row in the list corrected on the spot.
 * An unknown score is carried through as undefined or null, apart from a real 0.
 */
import { whole } from '../../core/input/typedNumber'
import { book } from '../../core/servers/book'
import { $http, orElse } from '../../core/servers/server'
import { alert, lostMsg, success, toast } from '../../core/tell'
import { decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import { numberFields, textFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import type { ListPages } from '../../ui/lists/listPages'
import { aboutMember } from '../actions'
import type { MemberRecord } from '../records'
import { type GoodsExchange, goodsExchangeChecks } from './exchangeRules'

/** The points that he has this moment; unknown when the server does not say. */
async function currentPoints(memberId: string) {
  const url = aboutMember('/api/Member/GetMemberScore', memberId)
  // A failed request becomes an undefined answer instead of an exception, so the form still opens.
  // The toast below is for the other case, an answer that came without data.
  const answer = await $http<Pick<MemberRecord, 'accountScore'>>({ url, loading: 'covered', lostMsg }).catch(
    orElse(undefined),
  )
  if (answer && !answer.data) toast('暂无更多数据')
  return answer?.data?.accountScore
}

/** A member of a list takes goods for points; his row then shows what is left. */
export async function openPointsExchange({ id, memberName, phoneNumber }: MemberRecord, list: ListPages<MemberRecord>) {
  const known = await currentPoints(id)
  // Unknown points limit like 0: a score of 1 is then already too many. `known` is kept beside it,
  // since the last step must tell the two apart.
  const points = Number(known ?? 0)
  const exchanged = await openForm<GoodsExchange>({
    title: '积分兑换',
    fields: { goodsName: '', goodsQuantity: '', exchangeScore: '', remark: '' },
    children(fields, change) {
      const text = textFields(fields, change)
      // The minus sign that the score field lets through is caught by the first of the
      // goodsExchangeChecks, which refuses numbers below 0.
      const count = (name: 'goodsQuantity' | 'exchangeScore', label: string) =>
        numberFields(fields, change)(name, `* ${label}：`, {
          ...whole,
          // Or -5 would be read as 5.
          signed: name === 'exchangeScore',
          placeholder: `请输入${label}`,
          maxLength: 12,
        })
      return (
        <>
          <p>{words`[${memberName}]还有${known}积分可兑换`}</p>
          <p className="soft number">{phoneNumber}</p>
          {text('goodsName', '* 兑换商品：', { placeholder: '请输入兑换商品', maxLength: 18, autoFocus: true })}
          {count('goodsQuantity', '兑换数量')}
          {count('exchangeScore', '兑换积分')}
          {Number(fields.exchangeScore) > points && <div className="alarm">会员积分不足</div>}
          {text('remark', '备注：', { maxLength: 100 })}
        </>
      )
    },
    checks: goodsExchangeChecks(points),
    tell: text => alert(text, ''),
    // The two numbers stand after the spread so that their plain decimal text replaces what was
    // typed. Closing the form is handed to `book` as `finish`.
    submit: (fields, _, close) =>
      book({
        name: words`${memberName}的积分兑换`,
        partner: phoneNumber,
        url: '/api/Member/ScoreExchange',
        data: {
          memberId: id,
          ...fields,
          goodsQuantity: decimal(fields.goodsQuantity).toFixed(),
          exchangeScore: decimal(fields.exchangeScore).toFixed(),
        },
        row: id,
        reload: list.reload,
        finish: close,
      }),
  })
  // A form that ends without fields has exchanged nothing, so neither the success text nor the row
  // may change.
  if (!exchanged) return
  success('积分兑换成功！')
  // Without a known start there is nothing to subtract from, so the row keeps the score it had.
  if (known === undefined || known === null) return
  // Starts from the score asked at opening, not from the row's older one: 250 known less "100"
  // exchanged leaves 150.
  const accountScore = decimal(known).minus(exchanged.exchangeScore).toNumber()
  list.edit(rows => rows.map(row => (row.id === id ? { ...row, accountScore } : row)))
}
