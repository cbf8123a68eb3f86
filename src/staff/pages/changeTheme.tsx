/*
 * Offers three themes as tiles and keeps the one chosen. A tap changes the page's state alone; the
 * button in the title bar writes it to kept.defaultTheme and goes to the index page, so leaving
 * any other way drops the choice.
 */
import { CheckOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { kept } from '../../core/keys'
import { replace } from '../../core/navigation/address'
import { success } from '../../core/tell'
import { TitleButton } from '../../ui/buttons'
import { Page } from '../../ui/Page'
import './changeTheme.css'

/**
 * The keys are what is stored and what data-theme carries, so a renamed key would leave an already
 * stored theme without a marked tile.
 */
const themes = { mr: '默认主题', xqx: '小清新', kjl: '科技蓝' }

export default function ChangeTheme() {
  // The getter itself is passed, and React calls it for the first render only.
  const [chosen, setChosen] = useState(kept.defaultTheme.get)

  function keep() {
    // With no theme stored and none tapped there is nothing to write.
    if (chosen) kept.defaultTheme.set(chosen)
    success('设置成功')
    replace('index')
  }

  return (
    <Page title="更换主题" actions={<TitleButton onClick={keep}>确定</TitleButton>}>
      <div className="card narrow theme-tiles">
        {Object.entries(themes).map(([code, label]) => (
          <button
            key={code}
            type="button"
            data-theme={code}
            aria-pressed={code === chosen}
            onClick={() => setChosen(code)}
          >
            <span className="theme-preview">{code === chosen && <CheckOutline />}</span>
            {label}
          </button>
        ))}
      </div>
    </Page>
  )
}
