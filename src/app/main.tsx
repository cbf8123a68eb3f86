import { reduceMotion, setDefaultConfig } from 'antd-mobile'
import zhCN from 'antd-mobile/es/locales/zh-CN'
import { createRoot } from 'react-dom/client'
import { guardTaps } from '../core/input/taps'
import { keepSessionsApart } from '../core/otherTabs'
import { RequestFailure } from '../core/servers/server'
import { onLostLines } from '../core/storage/keyForms'
import { longToast } from '../core/tell'
import { App } from './App'
import './signIns'

// A failed request has been told. Whatever else nobody catches is an error, and reaches the console.
addEventListener('unhandledrejection', event => {
  if (event.reason instanceof RequestFailure) event.preventDefault()
})

guardTaps()

// Keys are read while a page is drawn, and nothing else can be drawn then.
onLostLines(count => setTimeout(longToast, 0, `有${count}行商品资料不全，未能带入本单，请核对`))

setDefaultConfig({ locale: zhCN })

if (matchMedia('(prefers-reduced-motion: reduce)').matches) reduceMotion()

keepSessionsApart().then(() => createRoot(document.getElementById('app')!).render(<App />))
