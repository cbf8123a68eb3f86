import { openOrReturn } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { CodeEntryPage } from '../trace/CodeEntryPage'
import { codeNoListOf } from '../trace/traceCodes'

const leave = () => openOrReturn('sourcecode')

/** The server registers a code once, so a repeat does no harm. */
async function register(codes: string[]) {
  const data = { codeNoList: codeNoListOf(codes), id: '' }
  await $http({ url: '/Api/SWTraceCodeOrder/Add', data, loading: 'covered', lostMsg })
  success('成功')
  leave()
}

/** A point registers the codes of its bags. */
export default () => <CodeEntryPage title="登记溯源码" onBack={leave} onSubmit={register} />
