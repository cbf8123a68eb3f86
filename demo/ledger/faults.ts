import type { Seed, World } from './world'

/**
 * Something that goes wrong once: the `nth` call from now whose path contains `path` is lost before it
 * arrives, booked without its answer arriving, booked and answered by a gateway or never, refused, or late.
 */
export interface Fault {
  path: string
  nth?: number
  kind: 'lose' | 'loseAnswer' | 'gateway' | 'hang' | 'refuse' | 'delay'
  msg?: string
  milliseconds?: number
}

declare module './world' {
  interface World {
    faults: Fault[]
  }
}

export const seed: Seed = { faults: () => [] }

export function takeFault(world: World, path: string): Fault | undefined {
  for (const fault of world.faults) {
    if (!path.toLowerCase().includes(fault.path.toLowerCase())) continue
    fault.nth = (fault.nth ?? 1) - 1
    if (fault.nth > 0) continue
    world.faults = world.faults.filter(other => other !== fault)
    return fault
  }
}
