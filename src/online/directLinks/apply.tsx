import { $http } from '../../core/servers/server'
import { confirm, success } from '../../core/tell'
import type { DirectLinkApplication, DirectLinkStore } from './records'

/** Asks a store for a direct link, or asks once more; true when the application is in. */
export async function applyForLink(row: DirectLinkStore | DirectLinkApplication, name?: string | null) {
  const question = (
    <>
      <b>{name}</b>
      <div>确定申请直联该店铺</div>
    </>
  )
  if (!(await confirm(question))) return false
  await $http({ url: '/Api/Wholesale/Apply', data: row, loading: 'covered' })
  success('申请成功')
  return true
}
