/*
 * Follows a trace code from the point that holds it to its disposal. The first two steps come from
 * the binding of the code to a delivery note; the later ones are computed from the time of the
 * note's take-over and appear as the world's clock reaches them.
 */
import { AddDays, readTime, timeText } from '../../src/core/values/time'
import type { TraceRecord, TraceStep } from '../../src/recycling/trace/records'
import { type Action, ok } from '../erp'
import type { DeliveryNote } from '../ledger/deliveryNotes'
import { findCode } from '../ledger/traceCodes'
import { unitById } from '../ledger/units'
import type { World } from '../ledger/world'

/** Received and stored at the take-over; days later taken out, carried away and disposed of. */
function laterSteps(world: World, { takenOver }: DeliveryNote): TraceStep[] {
  if (!takenOver) return []
  const central = unitById(world, takenOver.unitId).name
  // Days are counted from the take-over, not from the step before.
  const step = (followType: number, days: number, departmentName: string) => ({
    followType,
    departmentName,
    createTime: timeText(AddDays(readTime(takenOver.time)!, days)),
  })
  // Steps still to come are cut off: on the sixth day after the take-over steps 3 to 6 show, and
  // step 7 follows on the seventh. The times are compared as text, which needs a format that sorts
  // by time.
  return [
    step(3, 0, central),
    step(4, 0, central),
    step(5, 5, central),
    step(6, 5, '绿源危废运输队'),
    step(7, 7, '绿源无害化处置中心'),
  ].filter(({ createTime }) => createTime <= world.now())
}

export const GetTraceCodeNoFollow: Action<{ codeNo: string }> = ({ world, body }) => {
  const code = findCode(world, body.codeNo)
  if (!code) return ok({ traceDetail: null })
  const departmentName = unitById(world, code.unitId).name
  // A code that is not bound finds no note, which leaves `orderNo` undefined and the list of steps
  // empty.
  const note = world.deliveryNotes.find(({ id }) => id === code.bound?.noteId)
  const atPoint = [1, 2].map(followType => ({ followType, departmentName, createTime: code.bound?.time }))
  const trace: TraceRecord = {
    traceDetail: { codeNo: code.codeNo, departmentName, orderNo: note?.orderNo },
    followList: note ? [...atPoint, ...laterSteps(world, note)] : [],
  }
  return ok(trace)
}
