/** The store at the subsidy server: its session, its service point and that one's projects. */
import { getStoreInfo } from '../../account/ownStore'
import { kept, subsidySession } from '../../core/keys'
import { open, replace } from '../../core/navigation/address'
import { $Subhttp, GivenUp, Lost, orElse, Refused } from '../../core/servers/server'
import { confirm, lostMsg, toast } from '../../core/tell'
import { keepAddress } from '../../store/profile/addressKey'
import type { SubsidyProject, SubsidyProjectConfig } from '../records'
import { $granted, $rows, $subsidy, withArgument } from '../server'
import { missingPapers, servicePointOf } from './registration'

const signIn = () => ({ url: '/api/UserLogin/AspAuth', data: { plat: '2', token: `Bearer ${kept.token.get() ?? ''}` } })

const pointRequest = () => ({ url: withArgument('/api/BaseOrganization/GetEntity', 'storeId', kept.storeId.get()) })

/** Gets a token of the subsidy server, and offers a store that is no service point to become one. Fails without a token. */
export async function aspAuth() {
  const answer = await $Subhttp<string>({ ...signIn(), loading: true }).catch(orElse(undefined))
  if (answer?.code === 1 && answer.data) return subsidySession.aspAuthToken.set(answer.data)
  // The end of the session is being told.
  if (answer?.code === 401) throw new GivenUp()
  if (!answer || (await $subsidy(pointRequest())).data) {
    toast(answer?.msg || lostMsg)
    throw answer ? new Refused(answer) : new Lost()
  }
  await register()
  subsidySession.aspAuthToken.set((await $granted<string>(signIn())).data!)
}

async function register() {
  await goesOn('未注册服务点，是否注册服务点?')
  const store = await getStoreInfo()
  const missing = missingPapers(store)
  if (missing.length > 0) {
    await goesOn(`${missing.join(',')}未填写，请完善信息后重试`)
    keepAddress(store)
    open('mendianziliaoxiugai', { edit: 1 })
    throw new GivenUp()
  }
  await $granted({ url: '/api/BaseOrganization/Add', data: servicePointOf(store), loading: 'covered' })
  toast('新增服务点成功')
}

async function goesOn(question: string) {
  if (await confirm(question)) return
  replace('index')
  throw new GivenUp()
}

export async function getServicePointId() {
  const { data } = await $subsidy<{ id?: string | null }>(pointRequest())
  return data?.id ?? ''
}

/** Asks for the service point, and keeps its id for the pages of a purchase. */
export async function keepServicePointId() {
  const id = await getServicePointId()
  subsidySession.organizationId.set(id)
  return id
}

/** Those that were approved for a service point. */
export const getPointProjects = async (orgId: string) =>
  orgId ? $rows<SubsidyProject>({ url: withArgument('/api/Goods/GetProjectList', 'OrgId', orgId) }) : []

/** A project that has none demands nothing. */
export async function getProjectConfig(projectId?: string | null): Promise<SubsidyProjectConfig> {
  if (!projectId) return {}
  const url = withArgument('/api/BaseProjectConfig/GetEntity', 'projectId', projectId)
  return (await $subsidy<SubsidyProjectConfig>({ url })).data ?? {}
}
