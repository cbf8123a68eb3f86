import { Button, Result } from 'antd-mobile'

/** Stands in place of a page, with the way out. Not `ErrorBlock`: its pictures would be a tenth of the shell. */
export const DeadEnd = (props: { title: string; description: string; way: string; onWay(): void }) => (
  <div style={{ paddingTop: 64, textAlign: 'center' }}>
    <Result status="warning" title={props.title} description={props.description} style={{ background: 'none' }} />
    <Button color="primary" onClick={props.onWay}>
      {props.way}
    </Button>
  </div>
)
