/*
 * Shows the name of the host's Bluetooth printer and lets the user print a test or pick a device.
 * The name is read from the host when the page opens and replaced by what the host later hands to
 * its getBT callback. Without a host there is no name to read, and both buttons are disabled.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { host, useHostCallback } from '../../core/host/host'
import { replace } from '../../core/navigation/address'
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'

/**
 * Gives back a handler for the button. The operation is passed on only if openBlueTooth answers
 * with something truthy, and a host that lacks the operation is passed over.
 */
const whenReady = (operation: 'SetBlueprint' | 'PrintTest') => async () => {
  if (host()?.openBlueTooth()) host()?.[operation]?.()
}

/** The Bluetooth printer on which the host prints receipts. */
export default function BlueTooth() {
  const [name, setName] = useState(() => host()?.GetBTName?.())
  useHostCallback('getBT', setName)
  const { submit } = useSubmit()
  return (
    <Page
      title="蓝牙"
      onBack={() => replace('shezhi')}
      foot={
        <div className="page-buttons">
          <Button disabled={!host()} onClick={() => submit(whenReady('PrintTest'))}>
            测试打印
          </Button>
          <Button color="primary" disabled={!host()} onClick={whenReady('SetBlueprint')}>
            选择设备
          </Button>
        </div>
      }
    >
      <Details lines={[['设备名称', name]]} />
    </Page>
  )
}
