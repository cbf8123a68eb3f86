/*
 * Shows one clerk's data, with buttons to edit, delete, initialise and assign a role. The clerk is
 * undefined until the record has loaded, and until then the buttons are absent and MissingRecord
 * takes the place of the details. What follows an action depends on it: a deleted clerk has
 * nothing left to show, so the page is left, while an initialised one is shown afresh.
 */
import { Button } from 'antd-mobile'
import { host } from '../../core/host/host'
import { back, getSearchParams, open, reload } from '../../core/navigation/address'
import { showAnew } from '../../core/servers/server'
import { destructive, TitleButton } from '../../ui/buttons'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { assignRole, deleteClerk, readPageClerk, resetClerk, useRoleChoices } from '../clerks/clerkActions'

/**
 * A host that can close its web view is asked to do so; in its absence, or without that ability,
 * the way is a step back.
 */
function leave() {
  const bridge = host()
  if (bridge?.closeNewWebview) bridge.closeNewWebview()
  else back()
}

export default function ClerkDetail() {
  const record = useAnswer(readPageClerk)
  const clerk = record.answer
  const roles = useRoleChoices()
  const { submit } = useSubmit()
  // Runs the action under submit and goes on to next only if the result is truthy. A failure is
  // passed to showAnew with the record's own load, so it is this clerk that can be read again.
  // Assigning a role does without act: it gets record.load directly and has no next step.
  const act = (action: () => Promise<boolean>, next: () => void) => () =>
    submit(async () => (await action().catch(showAnew(record.load))) && next())

  return (
    <Page
      title="店员详情"
      actions={
        clerk && (
          <TitleButton onClick={() => open('xitongshezhi_dianyuanguanli_bj', getSearchParams())}>编辑</TitleButton>
        )
      }
      foot={
        clerk && (
          <div className="page-buttons">
            <Button {...destructive} onClick={act(() => deleteClerk(clerk), leave)}>
              删除
            </Button>
            <Button {...destructive} onClick={act(() => resetClerk(clerk, '恭喜你，初始化成功！'), reload)}>
              初始化
            </Button>
            <Button color="primary" onClick={() => submit(() => assignRole(clerk, roles, record.load))}>
              权限分配
            </Button>
          </div>
        )
      }
    >
      {clerk ? (
        <Details
          lines={[
            ['姓名', clerk.userName],
            ['电话', clerk.phone],
            ['账号', clerk.loginName],
            ['角色', clerk.roleName],
            ['操作人', clerk.createName],
            ['更新', clerk.createTimeStr],
          ]}
        />
      ) : (
        <MissingRecord loading={record} />
      )}
    </Page>
  )
}
