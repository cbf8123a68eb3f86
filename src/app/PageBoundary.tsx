import { Button, ErrorBlock } from 'antd-mobile'
import { Component, type ReactNode } from 'react'
import { reload } from '../core/address'

/** A page that breaks says so and can be started again; the rest of the shop goes on. */
export class PageBoundary extends Component<{ children: ReactNode }, { broken: boolean }> {
  state = { broken: false }
  static getDerivedStateFromError = () => ({ broken: true })

  render() {
    if (!this.state.broken) return this.props.children
    return (
      <ErrorBlock fullPage title="页面出错了" description="已保存的数据不受影响">
        <Button color="primary" onClick={reload}>
          重新加载
        </Button>
      </ErrorBlock>
    )
  }
}
