import type { Figures, Texts } from '../../core/records'

/** The registered code of a bag's label. */
export interface TraceCodeRecord extends Texts<'codeNo' | 'createTime'> {
  id: string
  /** The delivery note that it is bound to. */
  orderId?: string | null
}

export interface TraceStep extends Texts<'createTime' | 'departmentName'>, Figures<'followType'> {}

/** What has become of a bag. Without `traceDetail` the server knows nothing of it. */
export interface TraceRecord {
  traceDetail?: Texts<'codeNo' | 'departmentName' | 'orderNo'> | null
  followList?: TraceStep[] | null
}
