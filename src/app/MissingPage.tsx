import { Button, ErrorBlock } from 'antd-mobile'
import { replace } from '../core/address'
import { Page } from '../ui/Page'

/** Stands where a menu names a page that this version does not have. */
export const MissingPage = () => (
  <Page title="暂未开放">
    <ErrorBlock status="empty" title="这个功能暂未开放" description="请升级后再试，或从首页选择其他功能">
      <Button color="primary" onClick={() => replace('index')}>
        返回首页
      </Button>
    </ErrorBlock>
  </Page>
)
