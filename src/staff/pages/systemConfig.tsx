import { useEffect, useRef, useState } from 'react'
import { accountKeys } from '../../account/keys'
import { isCounting } from '../../core/input/patterns'
import { uncut } from '../../core/input/typedNumber'
import { kept } from '../../core/keys'
import { back, isLeaving } from '../../core/navigation/address'
import { visitSignal } from '../../core/navigation/visit'
import { $http, type Request, RequestFailure } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { goodsKeys } from '../../goods/keys'
import { Switch } from '../../ui/choices/Tick'
import { EntryLine } from '../../ui/Entries'
import { Field } from '../../ui/forms/Field'
import { NumberInput } from '../../ui/forms/NumberInput'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useLoading } from '../../ui/useLoading'
import { ProfitAlgorithm } from '../settings/ProfitAlgorithm'

/** The switches of this device, as they are stored. A region with a deposit programme leaves no choice about deposits. */
function storedSwitches() {
  const isDepositRegion = goodsKeys.regionDeposit.get() !== undefined
  return [
    { key: goodsKeys.QRLimit, label: '二维码黑名单提醒', hint: '扫到列入黑名单的追溯码时提醒' },
    { key: goodsKeys.QRSale, label: '二维码已售提醒', hint: '扫到已经售出的追溯码时提醒' },
    { key: accountKeys.sylr, label: '首页销售概况', hint: '向店主显示今日销售额和利润', unset: true },
    { key: goodsKeys.yajinKg, label: '包装押金', hint: '商品可设押金，销售时收取', isForced: isDepositRegion },
  ].map(row => ({ ...row, isOn: row.isForced || (row.key.get() ?? row.unset ?? false) }))
}

const wrongRatio = '积分比例需设置为大于0的整数'

const saveRatio = (ratio: string, manner: Pick<Request, 'loading' | 'outlivesPage'>) =>
  $http({ url: '/Api/Store/SetSubscriptionRatio', data: { ratio }, lostMsg: '积分兑换比例设置失败', ...manner })

/** The way back is what saves. */
export default function SystemParameters() {
  const [switches, setSwitches] = useState(storedSwitches)
  const [ratio, setRatio] = useState('')
  const [storedRatio, setStoredRatio] = useState('')
  const { submit } = useSubmit()

  useLoading(async () => {
    const lostMsg = '积分兑换比例获取失败，请稍后重试'
    const { data } = await $http<number>({ url: '/Api/Store/GetSubscriptionRatio', loading: 'covered', lostMsg })
    setRatio(String(data ?? ''))
    setStoredRatio(String(data ?? ''))
  })

  function keepSwitches() {
    for (const { key, isOn } of switches) key.set(isOn)
  }

  // The device's back key cannot be held up by a wrong ratio or a lost request: what can be saved is, the rest is told.
  const onLeaving = useRef<() => void>()
  onLeaving.current = () => {
    if (isLeaving() || !kept.token.get()) return
    keepSwitches()
    if (ratio === storedRatio) return
    if (isCounting(ratio)) saveRatio(ratio, { outlivesPage: true })
    else toast(wrongRatio)
  }
  useEffect(() => visitSignal().addEventListener('abort', () => onLeaving.current?.()), [])

  async function saveAndLeave() {
    const isChanged = ratio !== storedRatio
    // One that did not load must not be made up for the sake of leaving.
    if (isChanged && !isCounting(ratio)) return toast(wrongRatio)
    keepSwitches()
    // A refusal is told and does not hold the user here; a lost request can be tried again.
    if (isChanged)
      await saveRatio(ratio, { loading: 'covered' }).catch(reason => {
        if (!(reason instanceof RequestFailure && reason.answer)) throw reason
      })
    back()
  }

  const turn = (label: string, isOn: boolean) =>
    setSwitches(switches.map(row => (row.label === label ? { ...row, isOn } : row)))

  return (
    <Page title="参数配置" onBack={() => submit(saveAndLeave)} actions={<span className="soft">返回即保存</span>}>
      <div className="card entries">
        {switches
          .filter(row => !row.isForced)
          .map(({ label, hint, isOn }) => (
            <EntryLine
              key={label}
              hint={hint}
              extra={<Switch aria-label={label} checked={isOn} onChange={on => turn(label, on)} />}
            >
              {label}
            </EntryLine>
          ))}
      </div>
      <div className="card narrow">
        <Field label="积分兑换比例">
          <NumberInput {...uncut} value={ratio} onChange={setRatio} />
        </Field>
        <div className="soft">多少会员积分兑换 1 个平台积分</div>
      </div>
      <div className="card narrow">
        <ProfitAlgorithm />
      </div>
    </Page>
  )
}
