import { createRoot } from 'react-dom/client'
import { App } from './App'
import './signIns'

createRoot(document.getElementById('app')!).render(<App />)
