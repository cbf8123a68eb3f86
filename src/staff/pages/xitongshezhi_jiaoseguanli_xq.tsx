/*
 * Shows one role with its granted modules, and offers to edit or delete it. A single read brings
 * both the role and the tree, and the ticks are worked out from the tree's own marks. Until that
 * answer is there, neither the details nor the buttons are drawn.
 */
import { Button } from 'antd-mobile'
import { getUrlParam, open, replace } from '../../core/navigation/address'
import { success } from '../../core/tell'
import { destructive } from '../../ui/buttons'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import type { RoleRecord } from '../records'
import { ModuleTree } from '../roles/ModuleTree'
import { grantedTicks } from '../roles/moduleRights'
import { deleteRole, readRole } from '../roles/roleCalls'

const toRoles = () => replace('xitongshezhi_jiaoseguanli')

/**
 * The message and the way back to the list come only after a confirmed deletion; if the call
 * throws, the user stays here.
 */
async function remove(role: RoleRecord) {
  if (!(await deleteRole(role))) return
  success('角色删除成功')
  toRoles()
}

export default function RoleDetail() {
  // `readRole` writes the requested id over the one in the answer, so `role.id` below equals the
  // id from the address.
  const record = useAnswer(() => readRole(getUrlParam('id') ?? ''))
  const { role, tree = [] } = record.answer ?? {}
  const { submit } = useSubmit()
  // The tree gets no `onChange`, so its toggles do nothing here.
  return (
    <Page
      title="角色详情"
      onBack={toRoles}
      foot={
        role && (
          <div className="page-buttons">
            <Button {...destructive} onClick={() => submit(() => remove(role))}>
              删除
            </Button>
            <Button color="primary" onClick={() => open('xitongshezhi_jiaoseguanli_bj', { id: role.id })}>
              编辑
            </Button>
          </div>
        )
      }
    >
      {role ? (
        <>
          <Details
            lines={[
              ['角色', role.name],
              ['操作人', role.createName],
              ['更新', role.createTimeStr],
            ]}
          />
          <div className="card">
            <ModuleTree tree={tree} ticks={grantedTicks(tree)} />
          </div>
        </>
      ) : (
        <MissingRecord loading={record} />
      )}
    </Page>
  )
}
