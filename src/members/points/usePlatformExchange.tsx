/*
 * Prepares and runs the exchange of a member's points for platform score. On mounting, the hook
 * asks for the ratio and the store's score, and keeps the promises in refs, so that opening the
 * form can wait for requests still under way. The returned function awaits both, opens the form
 * with the ratio built into its checks and texts, and books the exchange. Afterwards the store's
 * score is asked again and the caller's `reload` runs.
 */
import { useEffect, useRef } from 'react'
import { uncut } from '../../core/input/typedNumber'
import { ifSoon } from '../../core/navigation/visit'
import { book } from '../../core/servers/book'
import { $http, orElse } from '../../core/servers/server'
import { AppName } from '../../core/settings'
import { alert, loading, success } from '../../core/tell'
import { words } from '../../core/values/words'
import { numberFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { nameAndPhone } from '../buyer'
import type { MemberRecord } from '../records'
import { converted, platformExchangeChecks } from './exchangeRules'
import { getStoreScore } from './storeScore'

/** How many points of a member are one of the platform's. */
async function getExchangeRatio() {
  const url = '/Api/Store/GetSubscriptionRatio'
  const { data } = await $http<number>({ url, loading: true, lostMsg: '积分兑换比例获取失败，请稍后重试' })
  // Zero, null or unreadable data count as 1, since a remainder by 0 is NaN and would make the
  // check refuse every score. A failed request still rejects.
  return Number(data) || 1
}

/** Answers what turns a member's points into platform score. `reload` loads again what shows them. */
export function usePlatformExchange(reload: () => unknown) {
  const ratioAsked = useRef<Promise<number>>()
  const scoreAsked = useRef<Promise<number | undefined>>()
  const askScore = () => {
    // A failure turns into undefined, which the form shows as "--"; the score is only information
    // and must not stop an exchange.
    scoreAsked.current = getStoreScore().catch(orElse(undefined))
  }
  useEffect(() => {
    ratioAsked.current = getExchangeRatio()
    askScore()
  }, [])

  // An exchange changes both sides, so both are loaded again. The new promise replaces the old one
  // at once, and the next opening waits for that.
  function showResult() {
    askScore()
    reload()
  }

  return async function openPlatformScoreExchange(member: MemberRecord) {
    const { id, memberName, phoneNumber } = member
    // Taken from the record that the caller passes, not asked anew, so the limit is as fresh as
    // that record.
    const points = Number(member.accountScore ?? 0)
    // At a wrong one he would be promised a hundred times what he gets.
    ratioAsked.current = ratioAsked.current!.catch(getExchangeRatio)
    // The ratio is required: if the repeated request fails too, this rejects and no form opens.
    const known = Promise.all([ratioAsked.current, ifSoon(scoreAsked.current!)])
    const [ratio, storeScore] = await loading(known, { covered: true })
    // `worth` is a field only so that it is redrawn with the score; the submit sends just `id` and
    // `score`.
    const exchanged = await openForm({
      title: `兑换${AppName}积分`,
      fields: { score: '', worth: '0' },
      // With 250 points at 100 to one, the most is floor(2.5) = 2. A negative balance would give a
      // negative number, which Math.max raises to 0.
      children: (fields, change) => (
        <>
          <p>{nameAndPhone(member)}</p>
          <div className="soft number">
            <div>{`当前${AppName}积分：${storeScore ?? '--'}分`}</div>
            <div>{`当前会员积分：${points}分`}</div>
            <div>{`兑换比例：${ratio}会员积分 = 1${AppName}积分`}</div>
            <div>{`最多兑换${AppName}积分：${Math.max(0, Math.floor(points / ratio))}分`}</div>
          </div>
          {numberFields(fields, change)('score', '* 兑换数量：', {
            placeholder: '请输入兑换数量',
            ...uncut,
            autoFocus: true,
            // Score and worth change in one step, so the line below shows a matching pair: "200"
            // at 100 to one gives "2.00".
            onChange: score => change({ score, ...(score && { worth: converted(score, ratio) }) }),
          })}
          <div className="number">
            {fields.score} 会员积分 = <b>{fields.worth}</b> {AppName}积分
          </div>
        </>
      ),
      checks: platformExchangeChecks(points, ratio),
      tell: text => alert(text, ''),
      submit: ({ score }, _, close) =>
        book({
          name: words`${memberName}的${AppName}积分兑换`,
          partner: phoneNumber,
          url: '/Api/Member/ExchangeTobrixScore',
          data: { id, score },
          row: id,
          reload: showResult,
          finish: close,
        }),
    })
    if (!exchanged) return
    success('兑换成功')
    showResult()
  }
}
