import { useEffect, useState } from 'react'
import { $list, orElse } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { noteCrop } from '../keys'
import {
  type FirstUsage,
  givesAdvice,
  holdsAnything,
  keptMixing,
  type NoteCrop,
  type NotedGoods,
  type NoteRow,
  noCrop,
  notedLines,
  noteRows,
  orderNote,
  registrationOf,
  rowEdited,
  type Usages,
  withMixing,
} from './note'
import type { PesticideUsage } from './records'

export interface NoteRules {
  firstUsage: FirstUsage
  /** The prescription that is sold, whose crop and growth stage cannot be changed. */
  prescribed?: { cropName: string; growthPhaseName?: string | null }
}

/**
 * The prescription note over the lines and gifts of a page, which stores them when `change` has altered
 * them. `NotePanel` shows it, and `forOrder` goes into the request. Without rules a sale has no note.
 */
export function useNote(goods: NotedGoods, change: (edit: (now: NotedGoods) => NotedGoods) => void, rules?: NoteRules) {
  const [prescribed] = useState(rules?.prescribed)
  const [crop, setCrop] = useState(
    (): NoteCrop => ({
      ...(noteCrop().get() ?? noCrop),
      ...(prescribed && { plantName: prescribed.cropName, growthPhaseName: prescribed.growthPhaseName ?? '' }),
      ...keptMixing(goods.lines),
    }),
  )
  const { plantName, growthPhaseName, pestName } = crop
  useEffect(() => {
    if (rules) noteCrop().set({ plantName, growthPhaseName, pestName })
  }, [plantName, growthPhaseName, pestName])
  const [isOpen, setOpen] = useState(() => holdsAnything(crop, goods))
  const { usages, isAsking } = useUsages(rules ? notedLines(goods).map(registrationOf) : [], () => {
    if (givesAdvice(goods)) toast('农药登记信息未返回，处方备注暂缺用药说明')
  })
  useEffect(() => {
    if (withMixing(goods, crop) !== goods) change(now => withMixing(now, crop))
  }, [goods.lines, crop])

  if (!rules) return undefined
  const rows = noteRows(goods, usages, rules.firstUsage)
  const editCrop = (edited: Partial<NoteCrop>) => setCrop(now => ({ ...now, ...edited }))
  return {
    rows,
    /** Rows may still be coming. */
    isAsking,
    crop,
    isPrescribed: prescribed !== undefined,
    isOpen,
    setOpen,
    editCrop,
    editRow: (row: NoteRow) => change(now => rowEdited(now, row)),
    forOrder: orderNote(rows, crop),

    /** Takes a crop that was named elsewhere, as if it was picked: another crop ends stage and pest. One of the register brings its own pest. */
    takeCrop({ cropName, pestName }: { cropName: string; pestName?: string }) {
      if (prescribed && cropName !== prescribed.cropName) return
      setOpen(true)
      if (cropName !== plantName) editCrop({ ...noCrop, plantName: cropName })
      if (pestName !== undefined) editCrop({ pestName })
    },
  }
}

export type Note = NonNullable<ReturnType<typeof useNote>>

/** Milliseconds for which a sale waits for the register. A later answer still counts until the order is sent. */
const PATIENCE = 5000

/** Asks the register for what is not known yet. A failure is silent, and is tried again when the goods change. */
function useUsages(registrations: string[], onLate: () => void) {
  const [usages, setUsages] = useState<Usages>({})
  const wanted = registrations.join()
  const [askedFor, setAskedFor] = useState('')
  useEffect(() => {
    const asked = [...new Set(registrations.filter(number => !usages[number]))].map(number =>
      $list<PesticideUsage>({
        url: '/Api/RetailSalesOrder/GetPesticideUsage',
        data: { param: [number] },
        showMsg: false,
      }).then(([usage]) => setUsages(known => ({ ...known, [number]: usage ?? {} })), orElse(undefined)),
    )
    const goOn = () => setAskedFor(wanted)
    const patience = setTimeout(() => {
      onLate()
      goOn()
    }, PATIENCE)
    let isNewest = true
    Promise.all(asked).then(() => {
      clearTimeout(patience)
      if (isNewest) goOn()
    })
    return () => {
      clearTimeout(patience)
      isNewest = false
    }
  }, [wanted])
  return { usages, isAsking: askedFor !== wanted }
}
