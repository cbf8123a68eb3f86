/** The codes on the bags in which packaging travels. Each belongs to one point, and to one delivery note at most. */
import { refuse } from '../refuse'
import type { Unit } from './units'
import type { Seed, World } from './world'

export interface TraceCode {
  id: string
  codeNo: string
  unitId: string
  time: string
  bound?: { noteId: string; time: string }
}

declare module './world' {
  interface World {
    traceCodes: TraceCode[]
  }
}

export const seed: Seed = { traceCodes: () => [] }

export const findCode = (world: World, codeNo: string) => world.traceCodes.find(code => code.codeNo === codeNo)

export const codesOn = (world: World, noteId: string) => world.traceCodes.filter(code => code.bound?.noteId === noteId)

function checkOwn(world: World, point: Unit, codes: string[]) {
  for (const codeNo of codes)
    if ((findCode(world, codeNo)?.unitId ?? point.id) !== point.id) refuse(`溯源码${codeNo}已被其他回收点登记`)
}

/** What is registered already stays as it is. */
export function registerCodes(world: World, point: Unit, codes: string[]) {
  checkOwn(world, point, codes)
  for (const codeNo of codes)
    if (!findCode(world, codeNo))
      world.traceCodes.push({ id: world.newId('code-'), codeNo, unitId: point.id, time: world.now() })
}

export function deleteCode(world: World, point: Unit, id: string) {
  const code = world.traceCodes.find(one => one.id === id && one.unitId === point.id) ?? refuse('溯源码不存在')
  if (code.bound) refuse('溯源码已绑定交货单，不能删除')
  world.traceCodes = world.traceCodes.filter(other => other !== code)
}

/** Refuses codes that this note cannot have. */
export function checkFree(world: World, point: Unit, noteId: string, codes: string[]) {
  checkOwn(world, point, codes)
  for (const codeNo of codes)
    if ((findCode(world, codeNo)?.bound?.noteId ?? noteId) !== noteId) refuse(`溯源码${codeNo}已绑定其他交货单`)
}

/** A code that nobody has registered is registered by this. */
export function bindCodes(world: World, point: Unit, noteId: string, codes: string[]) {
  checkFree(world, point, noteId, codes)
  registerCodes(world, point, codes)
  for (const codeNo of codes) findCode(world, codeNo)!.bound ??= { noteId, time: world.now() }
}

export function freeCodesOf(world: World, noteId: string) {
  for (const code of codesOn(world, noteId)) code.bound = undefined
}
