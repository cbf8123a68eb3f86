import { reginList, subtractDay, subtractDayMax } from '../../core/settings'
import { monthsBack } from '../../core/values/periods'
import { AddDays, dateText } from '../../core/values/time'

/** The first minute that a document may be dated: some regions, and stores with account services, may go further back. */
export function earliestDocumentTime(
  today: Date,
  { regionIdStr = '', isAccountServices = false }: { regionIdStr?: string; isAccountServices?: boolean },
): string {
  const further = regionIdStr !== '' && (isAccountServices || reginList.some(region => regionIdStr.includes(region)))
  return `${dateText(AddDays(today, -(further ? subtractDayMax : subtractDay)))} 00:00`
}

/** The first minute of a document that every store may date a month back. */
export const earliestInMonth = (today: Date) => `${monthsBack(today, 1).from} 00:00`
