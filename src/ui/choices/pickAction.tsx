import { askOver } from '../overlay'
import { Sheet } from '../Sheet'
import { type Action, ActionButtons } from './ActionButtons'

/** Asks what shall be done to the thing that `subject` names; undefined for nothing. */
export const pickAction = <Text extends string>(subject: string | null | undefined, actions: Text[]) =>
  askOver<Text>(answer => (
    <Sheet title={subject} onClose={() => answer()}>
      <ActionButtons actions={actions.map(text => ({ text, run: () => answer(text) }))} />
    </Sheet>
  ))

/** The same, and does it. */
export async function offerActions(subject: string | null | undefined, actions: Action[]) {
  const chosen = await pickAction(
    subject,
    actions.map(({ text }) => text),
  )
  await actions.find(({ text }) => text === chosen)?.run()
}
