import { perSession, perUser, record } from '../core/storage/keyForms'
import type { PeripheryQuery } from './records'
import type { SearchForm } from './search/forms'

export const inputKeys = {
  ...perUser({
    /** The tab that was searched last, and its fields. The form writes it, and removes it when it is left by its arrow. */
    home_query_form: record<{ type: number; form: SearchForm }>('type', 'form'),
  }),
  ...perSession({
    /** What the list of nearby enterprises was asked when one of them was opened. */
    periphery_query: record<PeripheryQuery & { page: number; page_size: number }>('EnterpriseName', 'IsManufacturer'),
  }),
}
