import { Mask } from 'antd-mobile'
import { useEffect, useRef } from 'react'
import { device, host, useD2, useHostCallback } from '../../core/host/host'
import { loading, toast } from '../../core/tell'
import { askOver } from '../../ui/overlay'
import { type ReadCard, readDesktopCard, readTerminalCard } from '../idCard'

/**
 * Hears the identity-card readers. The desktop terminal's reads whatever is laid on it; the payment
 * terminal's must be asked for each card, with what this answers there.
 */
export function useCardReader(onCard: (card: ReadCard) => void): (() => void) | undefined {
  const endWait = useRef<() => void>()

  useEffect(() => {
    if (useD2) host()?.cvrRead?.()
  }, [])
  useHostCallback('onDeviceRecognizedByHS', answer => {
    const card = readDesktopCard(answer)
    if (card !== 'no reader' && card?.birthday) onCard(card)
  })
  useHostCallback('idCardReadSuccess', card => {
    endWait.current?.()
    toast('身份证读取成功')
    onCard(readTerminalCard(card))
  })
  useHostCallback('idCardReadFail', error => {
    endWait.current?.()
    toast(`身份证识失败：${JSON.stringify(error) ?? ''}`)
  })

  const reader = window.AndroidIDCardFunction
  if (device() !== 'paymentTerminal' || !reader) return undefined
  return () => {
    toast('请将身份证放置扫描处，等待扫描结果...')
    // The reader never answers where no card comes, so a tap ends the wait too.
    const answered = askOver(answer => {
      endWait.current = answer
      return <Mask visible opacity="thin" onMaskClick={() => answer()} />
    })
    reader.searchIDCard('idCardReadSuccess', 'idCardReadFail')
    loading(answered)
  }
}
