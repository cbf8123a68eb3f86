import { reduceMotion } from 'antd-mobile'
import { createRoot } from 'react-dom/client'
import { RequestFailure } from '../core/server'
import { guardTaps } from '../core/taps'
import { App } from './App'
import './signIns'

// A failed request has been told. Whatever else nobody catches is an error, and reaches the console.
addEventListener('unhandledrejection', event => {
  if (event.reason instanceof RequestFailure) event.preventDefault()
})

guardTaps()

if (matchMedia('(prefers-reduced-motion: reduce)').matches) reduceMotion()

createRoot(document.getElementById('app')!).render(<App />)
