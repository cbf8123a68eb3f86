import { back } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { deliveryKeys } from '../delivery/keys'
import { CodeEntryPage } from '../trace/CodeEntryPage'

function handBack(codes: string[]) {
  if (codes.length === 0) return toast('请录入溯源码！')
  deliveryKeys.xs_bind_tracecode.set(codes)
  back()
}

/** Collects codes for the delivery note that has opened it, be that a new one or one that stands. */
export default () => <CodeEntryPage title="绑定溯源码" onBack={() => back()} onSubmit={handBack} />
