import { Grid } from 'antd-mobile'
import { open } from '../../core/address'
import { kept } from '../../core/keys'
import { Page } from '../../ui/Page'

export default function Home() {
  const entries = (kept.menuAllList.get() ?? []).flatMap(top => top.children ?? [])
  return (
    <Page title={kept.cookieUserInfo.get()?.storeName ?? ''} onBack={null}>
      <Grid columns={4}>
        {entries.map(entry => (
          <Grid.Item key={entry.id} onClick={() => open(entry.approute)}>
            {entry.name}
          </Grid.Item>
        ))}
      </Grid>
    </Page>
  )
}
