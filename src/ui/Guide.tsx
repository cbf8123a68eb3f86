import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import { open } from '../core/navigation/address'
import { confirm } from '../core/tell'
import { asOptions } from './choices/options'
import { endTask } from './endTask'
import { openForm } from './forms/formDialog'
import { Page } from './Page'
import './Guide.css'
import { ChoiceButtons } from './choices/ChoiceButtons'

/**
 * A page of the beginner's tour: dimmed and out of reach but for what stands in `Guided`, with a tip
 * and the way out.
 */
export const TourPage = ({
  tip,
  bar,
  children,
  ...page
}: {
  title: string
  actions?: ReactNode
  tip?: string
  /** The foot of the real page, which stays in sight here too. */
  bar?: ReactNode
  children: ReactNode
}) => (
  <Page
    {...page}
    foot={
      <div className="guide-foot">
        {bar}
        {tip && <p>{tip}</p>}
        <Button onClick={exitGuideTour}>退出新手教程</Button>
      </div>
    }
  >
    <div className="guide">
      <div className="cards guide-page">{children}</div>
      <div className="guide-layer" />
    </div>
  </Page>
)

/** A control that the tour is about, lit up with its hint below. */
export const Guided = ({ hint, children }: { hint?: string; children: ReactNode }) => (
  <div className="guided">
    {children}
    {hint && <p>{hint}</p>}
  </div>
)

/** Where a task only passes a page on its way to another. */
export const Signpost = ({ title, hint, label, page }: Record<'title' | 'hint' | 'label' | 'page', string>) => (
  <TourPage title={title}>
    <Guided hint={hint}>
      <Button block size="large" onClick={() => open(page)}>
        {label}
      </Button>
    </Guided>
  </TourPage>
)

const TASKS = '返回新手任务列表'
const HOME = '退出新手任务'

/** Asks how to leave the tour: to the list of its tasks, or for good. */
async function exitGuideTour() {
  const answer = await openForm({
    title: '是否退出教程?',
    ok: '确认',
    fields: { way: HOME },
    children: ({ way }, change) => (
      <ChoiceButtons stacked options={asOptions([TASKS, HOME])} value={way} onChange={way => change({ way })} />
    ),
  })
  if (!answer) return
  endTask(answer.way === TASKS)
}

/** Congratulates on a finished task, and goes on with the list of tasks or leaves the tour. */
export async function finishTask(task: string) {
  endTask(await confirm(`恭喜你完成${task}任务,是否继续?`, { title: '任务完成', ok: '确认' }))
}
