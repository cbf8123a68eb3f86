import { RightOutline } from 'antd-mobile-icons'
import type { StoreRecord } from '../../account/records'
import { open } from '../../core/navigation/address'
import { now } from '../../core/values/time'
import { licenceWarning } from './licence'
import type { Reminder } from './reminders'

/** Stays on the home page for as long as there is something to see to. */
export const ReminderLine = ({ title, way }: { title: string; way: Reminder['ways'][number] }) => (
  <button type="button" className="card home-reminder" onClick={way.go}>
    <span className="ends">
      {title}
      <span>
        {way.text}
        <RightOutline />
      </span>
    </span>
  </button>
)

/** A renewal takes weeks, so this one never asks in a dialog. */
export function LicenceReminder({ store }: { store: StoreRecord }) {
  const warning = licenceWarning(store, now())
  const way = { text: '去完善', go: () => open('mendianziliaoxiugai', { edit: 1 }) }
  return warning ? <ReminderLine title={warning} way={way} /> : null
}
