/*
 * Keeps the crops that the goods of a sale are meant for, as lines held in state and mirrored to
 * `saleKeys.useMedicationData`. `askForCrops` puts what the register offers and what was entered
 * before into a dialog, and its answer goes through `keep` and, by its first crop, into the note.
 * Orders read the result through `cropOf` and are checked by `checkUseMedicationData`. Whoever
 * deletes a line or gift has to report it here, or its crop stays behind.
 */
import { useState } from 'react'
import { hasSwitch } from '../../account/menu'
import type { GiftLine } from '../../cart/records'
import { orElse } from '../../core/servers/server'
import { confirm, toast } from '../../core/tell'
import { saleKeys } from '../keys'
import { type NotedGoods, registrationOf } from '../note/note'
import type { Note } from '../note/useNote'
import type { CartLine } from '../records'
import {
  type CropPolicies,
  enteredCrop,
  firstCrop,
  listedLines,
  missingCrops,
  needsCrop,
  type OrderedGoods,
  orderedCrop,
  type UseMedicationLine,
  withoutGift,
  withoutLine,
  withPrescribedCrop,
} from './application'
import { openApplicationDialog } from './applicationDialog'
import { offeredCrops, vegetableMarks } from './register'

const cropPolicies = (): CropPolicies => ({
  pesticides: hasSwitch('R_ERP_1034008'),
  restricted: hasSwitch('R_ERP_1034009'),
  vegetable: hasSwitch('R_ERP_1034010'),
  cowpea: hasSwitch('R_ERP_1034011'),
})

/** The crops of application at a checkout whose kind of sale records them. The first of them also goes into its note. */
export function useApplication(records: boolean, { lines, gifts }: NotedGoods, note?: Note) {
  // Runs on the first render alone: a later change of the note does not reach the crops. What it
  // takes from a prescription is not written to the key until `keep` runs.
  const [crops, setCrops] = useState(() => {
    const stored = saleKeys.useMedicationData.get() ?? []
    return note?.isPrescribed ? withPrescribedCrop(stored, lines, note.crop.plantName) : stored
  })
  // Has to stand below `useState`, since React needs the same hooks on every render.
  if (!records) return undefined
  const policies = cropPolicies()

  function keep(next: UseMedicationLine[]) {
    setCrops(next)
    if (next.length > 0) saleKeys.useMedicationData.set(next)
    else saleKeys.useMedicationData.remove()
  }

  // `stopped` holds the goods ids that held up an order; their lines become required even where
  // `needsCrop` says no.
  async function askForCrops(stopped: string[] = []) {
    const listed = listedLines(lines, gifts, stopped)
    if (listed.length === 0) return toast('暂无需要填写施用作物的商品！')
    // The marks matter where the switch for all pesticides is off and one for vegetables or
    // cowpeas is on.
    const asksRegister = !policies.pesticides && (policies.vegetable || policies.cowpea)
    // A failing `vegetableMarks` goes to `orElse`, but a failing `offeredCrops` rejects the whole,
    // and no dialog opens.
    const [marks, offered] = await Promise.all([
      asksRegister ? vegetableMarks(listed).catch(orElse({})) : {},
      offeredCrops(listed),
    ])
    const entered = await openApplicationDialog(
      listed.map(line => ({
        ...line,
        isRequired: needsCrop(line, policies, marks) || stopped.includes(line.id),
        selectCropList: offered[registrationOf(line)],
        useMedication: enteredCrop(line, crops),
      })),
    )
    // A dialog given up leaves crops and note as they were.
    if (!entered) return
    keep(entered)
    const crop = firstCrop(entered)
    if (crop) note?.takeCrop(crop)
  }

  const cropOf = (goods: OrderedGoods) => orderedCrop(goods, crops)
  // Goods without a crop drop out and a crop counts once: two crops show as `A、B`, three as
  // `A等3种`, none as 未填写.
  const names = [...new Set(listedLines(lines, gifts, []).flatMap(line => cropOf({ ...line, goodsId: line.id }) ?? []))]
  return {
    /** The region wants some of them. */
    isAsked: Object.values(policies).some(Boolean),
    summary: names.length > 2 ? `${names[0]}等${names.length}种` : names.join('、') || '未填写',
    askForCrops,
    cropOf,

    /** Whether an order has the crops that the region wants; if not, their dialog is offered. */
    async checkUseMedicationData(ordered: OrderedGoods[]): Promise<boolean> {
      // The answer stays false even when the dialog was then filled in, so the caller has to check
      // again before the order goes out.
      const missing = await missingCrops(ordered, policies, vegetableMarks)
      if (missing && (await confirm(missing.text))) await askForCrops(missing.goodsIds)
      return !missing
    },

    // `lines` still counts the deleted line here: a length of 1 means that the cart is now empty,
    // and all crops go. Otherwise the gifts of that line are taken out first, so that they no
    // longer count as remaining.
    lineDeleted(line: CartLine) {
      const remaining = gifts.filter(gift => gift.giftGoodsParentId !== String(line.id))
      keep(lines.length > 1 ? withoutLine(crops, line, remaining) : [])
    },
    giftDeleted: (gift: GiftLine) => keep(withoutGift(crops, gift)),
  }
}

export type Application = NonNullable<ReturnType<typeof useApplication>>
