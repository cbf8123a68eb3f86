import { anyRecord, flag, list, perSession, persistent, perUser, record } from '../../core/storage/keyForms'
import type { ElectronicAccountRecord, GrossProfitRow, PurseEntry } from './records'

export const reportKeys = {
  ...persistent({
    /** The financial report has told which profit algorithm holds: once on a device, whoever signs in. */
    isFirstIn: flag,
  }),
  ...perUser({
    /** The rows that were tapped for their details, with their amounts as the lists show them. */
    mlmxList: record<GrossProfitRow & { showCostPrice: boolean }>('id'),
    zjlsList: anyRecord<PurseEntry>(),
  }),
  ...perSession({
    /** The ledger that was tapped, alone in a list. */
    nowTaiZhang: list<ElectronicAccountRecord>('id'),
  }),
}
