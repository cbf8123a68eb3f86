import { Component, type ReactNode } from 'react'
import { vDebug } from '../core/settings'
import { DeadEnd } from './DeadEnd'

/** A page that breaks, or cannot be fetched, says so and can be loaded again; the rest of the shop goes on. */
export class PageBoundary extends Component<{ children: ReactNode }, { fault?: unknown }> {
  state: { fault?: unknown } = {}
  static getDerivedStateFromError = (fault: unknown) => ({ fault })

  render() {
    const { fault } = this.state
    if (fault === undefined) return this.props.children
    return (
      <DeadEnd
        title="页面出错了"
        description={vDebug ? String(fault) : '已保存的数据不受影响'}
        way="重新加载"
        onWay={() => location.reload()}
      />
    )
  }
}
