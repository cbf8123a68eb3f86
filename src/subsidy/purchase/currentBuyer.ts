import { subsidySession } from '../../core/keys'
import { subsidyKeys } from '../keys'
import type { Buyer } from './purchase'

/** Who orders under which project, as the pages before have left it. */
export const currentBuyer = (): Buyer => ({
  sourceOrgId: subsidySession.organizationId.get() ?? '',
  projectId: subsidyKeys.projectId.get() ?? '',
})
