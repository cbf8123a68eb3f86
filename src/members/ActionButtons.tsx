import { Button, Popup } from 'antd-mobile'
import { askOver } from '../ui/overlay'
import { useSubmit } from '../ui/submit'
import '../ui/formDialog.css'
import './ActionButtons.css'

/** `false` is one that this member or this store has not. */
export type MemberAction = { text: string; isDanger?: boolean; run(): unknown } | false

/** What can be done to a member; one at a time. */
export function ActionButtons({ actions }: { actions: MemberAction[] }) {
  const { submit } = useSubmit()
  return (
    <div className="member-actions">
      {actions.map(
        action =>
          action && (
            <Button
              key={action.text}
              fill={action.isDanger ? 'outline' : 'solid'}
              color={action.isDanger ? 'danger' : 'default'}
              onClick={() => void submit(async () => action.run())}
            >
              {action.text}
            </Button>
          ),
      )}
    </div>
  )
}

/** The same over a list, under the member's name. */
export async function chooseAction(memberName: string, actions: MemberAction[]) {
  const chosen = await askOver<MemberAction>(answer => (
    <Popup
      visible
      position="bottom"
      bodyClassName="form-dialog"
      showCloseButton
      closeOnMaskClick
      onClose={() => answer()}
    >
      <h2>{memberName}</h2>
      <ActionButtons actions={actions.map(action => action && { ...action, run: () => answer(action) })} />
    </Popup>
  ))
  if (chosen) await chosen.run()
}
