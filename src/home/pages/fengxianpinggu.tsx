/*
 * Requests an assessment of the store and the standard it is scored by, then shows the level, the
 * score and the marked findings. The requests run one after the other and each answer is stored as
 * it comes, so the level can appear before the score, which needs both. The standard stays folded
 * until the user asks for it.
 */
import { Button } from 'antd-mobile'
import { CheckCircleFill, CloseCircleFill, DownOutline, QuestionCircleOutline, UpOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { replace } from '../../core/navigation/address'
import { $record } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { Details } from '../../ui/Details'
import { RetryButton } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { useLoading } from '../../ui/useLoading'
import { levelOf, levels, markedGroups, type RiskFinding, type RiskStandard, scoreOf, standardLines } from '../risk'
import './fengxianpinggu.css'

/**
 * The keys are the marks that markedGroups gives to its items.
 */
const marks = {
  open: <QuestionCircleOutline className="soft" />,
  passed: <CheckCircleFill className="good" />,
  failed: <CloseCircleFill />,
}

/** How the regulator's risk model rates the store. Each visit is a new assessment. */
export default function RiskAssessment() {
  const [findings, setFindings] = useState<RiskFinding[]>()
  const [standard, setStandard] = useState<RiskStandard>()
  const [showsStandard, setShowsStandard] = useState(false)
  const { phase, load } = useLoading(async () => {
    // Skipped once findings are held, so that a retry after only the second request failed keeps
    // the assessment already made instead of adding another.
    if (!findings) setFindings(await $record({ url: '/Api/RiskAssessment/Add', loading: true, lostMsg }))
    setStandard(await $record({ url: '/Api/RiskAssessment/GetRisk', loading: true, lostMsg }))
  })

  // The 0 shown as score before both answers are there is no result yet. Level 0 likewise stands
  // for "not rated so far".
  return (
    <Page title="监管风险评估" onBack={() => replace('wode')}>
      <section className="card narrow risk-result">
        <h2>评估结果：</h2>
        <Level level={findings ? levelOf(findings) : 0} />
        <p>
          评分：<strong className="number">{findings && standard ? scoreOf(findings, standard) : 0}</strong>分
        </p>
        {phase === 'failed' && <RetryButton onClick={load} />}
      </section>
      {markedGroups(findings, standard).map(({ heading, items }) => (
        <section key={heading} className="card narrow risk-items">
          <h2>{heading}</h2>
          {items.map(({ key, text, mark }) => (
            <p key={key} className={mark === 'failed' ? 'ends alarm' : 'ends'}>
              <span>{text}</span>
              {marks[mark]}
            </p>
          ))}
        </section>
      ))}
      {standard && (
        <div className="cards narrow risk-standard">
          <Button block fill="none" color="primary" onClick={() => setShowsStandard(!showsStandard)}>
            {showsStandard ? '点击关闭评估标准' : '点击查看评估标准'} {showsStandard ? <UpOutline /> : <DownOutline />}
          </Button>
          {showsStandard && <h2>评估标准</h2>}
          {showsStandard && <Details lines={standardLines(standard)} />}
        </div>
      )}
    </Page>
  )
}

/**
 * level counts from 1 and place from 0: level 2 fills the steps at places 0 and 1 and marks place
 * 1 as the current one. Level 0 fills and marks none. A good store gets a single word instead of
 * the bar.
 */
const Level = ({ level }: { level: ReturnType<typeof levelOf> }) =>
  level === 'good' ? (
    <div className="risk-good">
      <CheckCircleFill /> 良好
    </div>
  ) : (
    <ol className="risk-bar">
      {levels.map(({ key, name }, place) => (
        <li key={key} className={place < level ? 'filled' : undefined} aria-current={place + 1 === level}>
          {name}
        </li>
      ))}
    </ol>
  )
