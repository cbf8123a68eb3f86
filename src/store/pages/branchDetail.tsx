/*
 * Shows one branch of a chain with its permissions, and lets the user delete it or change what it
 * may do. The id comes from the page's address, and `useAnswer` holds the loaded record. Its
 * `load` is handed down to the actions, so that the page can show the new state after a change.
 */
import { Button } from 'antd-mobile'
import { CheckOutline, CloseOutline, PhoneFill } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import { host } from '../../core/host/host'
import { getUrlParam } from '../../core/navigation/address'
import { showAnew } from '../../core/servers/server'
import { deleteBinding, getBinding, showPermissionSet } from '../../suppliers/bindings/actions'
import { type BranchRecord, deliveryProcess, isInForce, stateName } from '../../suppliers/bindings/records'
import { pickAction } from '../../ui/choices/pickAction'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { branches, branchPermissions } from '../branches/branches'

/** The delivery process is switched from the list alone. */
const permissions = branchPermissions.filter(({ field }) => field !== deliveryProcess.field)

/**
 * The choices are compared by their text, so the list and the two conditions must use the same
 * words. Any other result of the picker does nothing.
 */
async function act(branch: BranchRecord, reload: () => unknown) {
  const action = await pickAction(branch.branchStoreName, ['删除', '权限设置'])
  if (action === '权限设置') await showPermissionSet(branch, permissions, reload)
  // A failed deletion goes to `showAnew` together with `reload`; the reload at the end runs only
  // if what comes back is truthy.
  if (action === '删除' && (await deleteBinding(branch, branches).catch(showAnew(reload)))) reload()
}

export default function BranchDetail() {
  const { submit } = useSubmit()
  const loaded = useAnswer(() => getBinding(getUrlParam('id') ?? ''))
  // Empty until the record has arrived, which holds back both the facts and the button. The button
  // also needs a binding in force.
  const branch = loaded.answer
  return (
    <Page
      title="分店详情"
      foot={
        branch &&
        isInForce(branch) && (
          <div className="page-buttons">
            <Button color="primary" onClick={() => submit(() => act(branch, loaded.load))}>
              操&nbsp;作
            </Button>
          </div>
        )
      }
    >
      {branch ? <BranchFacts branch={branch} /> : <MissingRecord loading={loaded} />}
    </Page>
  )
}

/**
 * The icon is the only sign of a permission's state, so it is exposed as an image with a label for
 * screen readers.
 */
const granted = <CheckOutline role="img" aria-hidden={false} aria-label="已开启" color="var(--accent)" />
const withheld = <CloseOutline role="img" aria-hidden={false} aria-label="未开启" color="var(--ink-faint)" />

/**
 * Lists the delivery process too, which the permission dialog of this page leaves out. A
 * permission missing from the record shows as withheld, just like false.
 */
function BranchFacts({ branch }: { branch: BranchRecord }) {
  // Without a number the line gets no link. Where the host offers no `phoneCall`, a tap does
  // nothing.
  const phone = branch.contactPhone
  return (
    <>
      <Details
        lines={[
          ['分店名称', branch.branchStoreName],
          ['联系人', branch.contactName],
          [
            '联系电话',
            phone && (
              <span key="phone" onClick={() => host()?.phoneCall?.(phone)}>
                <u>{phone}</u> <PhoneFill color="var(--accent)" />
              </span>
            ),
          ],
          ['绑定状态', stateName(branch)],
          ['最后绑定时间', branch.bindDate],
        ]}
      />
      <Details
        lines={branchPermissions.map(({ field, name }): [string, ReactNode] => [
          name,
          branch[field] ? granted : withheld,
        ])}
      />
    </>
  )
}
