/*
 * Turns a project's quota type and dates into the words and units that pages show.
 */
import type { SubsidyProject } from '../records'

const quotaKinds: Record<string, { name: string; unit: string } | undefined> = {
  0: { name: '按金额补贴', unit: '元' },
  1: { name: '按面积补贴', unit: '亩' },
  2: { name: '按重量补贴', unit: '千克' },
}

/**
 * The number 1 and the text '1' find the same entry; a missing project or unknown type gives
 * undefined.
 */
export const quotaKindOf = (project?: SubsidyProject) => quotaKinds[String(project?.subsidiesType)]

export const dayOf = (time?: string | null) => time?.slice(0, 10) ?? '--'

export const periodOf = ({ startDate, endDate }: SubsidyProject) => `${dayOf(startDate)} 至 ${dayOf(endDate)}`
