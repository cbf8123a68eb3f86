/*
 * Reduces a sale's prescription note to the entries whose isShow is set, in the form that a print
 * record takes.
 */
import type { PrintRecord } from './records'

/**
 * Every part may be missing or null; without isShow an entry counts as switched off.
 */
type Switched<Name extends string> = Partial<Record<Name, string | null>> & { isShow?: boolean | null }

/**
 * A dosage of 30 becomes "30(千克)".
 */
interface Noted {
  recipelList?: Switched<'goodsName' | 'usageMethod' | 'consideration'>[] | null
  pest?: (Switched<'plantName' | 'growthPhaseName' | 'pestName'> & { dosage?: string | number | null }) | null
}

/**
 * With nothing switched on, recipelList is empty and pestInfo null.
 */
export type PrescriptionNotes = Pick<PrintRecord, 'recipelList' | 'pestInfo'>

/** Of a sale's prescription note, what was switched on for the receipt. */
export const prescriptionNotes = ({ pest, recipelList }: Noted): PrescriptionNotes => ({
  recipelList: (recipelList ?? [])
    .filter(entry => entry.isShow)
    .map(entry => ({
      goodsName: entry.goodsName ?? '',
      usageMethod: entry.usageMethod ?? '',
      consideration: entry.consideration ?? '',
    })),
  pestInfo: pest?.isShow
    ? {
        plantName: pest.plantName,
        growthPhaseName: pest.growthPhaseName,
        pestName: pest.pestName,
        dosage: `${pest.dosage || ''}(千克)`,
      }
    : null,
})
