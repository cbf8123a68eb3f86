import { replace } from '../core/navigation/address'
import { Page } from '../ui/Page'
import { DeadEnd } from './DeadEnd'

/** Stands where a menu names a page that this version does not have. */
export const MissingPage = () => (
  <Page title="暂未开放">
    <DeadEnd
      title="这个功能暂未开放"
      description="请升级后再试，或从首页选择其他功能"
      way="返回首页"
      onWay={() => replace('index')}
    />
  </Page>
)
