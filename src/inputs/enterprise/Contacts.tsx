/*
 * Draws an enterprise's contact card: its telephones on one line with commas between them, then
 * its first salespeople, fetched by the enterprise's id, with buttons for adding a card and for
 * the full list. Corporate and business numbers go through the same `Phone` element, which becomes
 * a link only where the host can call. A tap dials first and reports through `onCall` second; the
 * card adds which kind of line it was. The telephones come in as props, so they stand even while
 * the salespeople are loading or have failed to load.
 */
import { Button } from 'antd-mobile'
import { AddOutline, PhoneFill } from 'antd-mobile-icons'
import { Fragment, type ReactNode } from 'react'
import { Chapter, Facts } from '../../agronomy/Chapter'
import { host } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { RetryButton } from '../../ui/lists/Rows'
import { Portrait } from '../../ui/Portrait'
import { useAnswer } from '../../ui/useAnswer'
import { getSalespeople } from '../queryService'
import { Link, Section } from '../Reading'
import type { SalespersonRecord } from '../records'
import { portraitOf } from './enterprise'
import './enterprise.css'

/** Whose number was called. */
export type Line = 'Corporate' | 'Business'

/**
 * Both the number of rows drawn and the count from which the link to the full list appears: 2
 * people give two rows and no link, 3 give three rows and the link.
 */
const SHOWN = 3

interface Props {
  enterpriseId: string
  phones: string[]
  onCall?(line: Line): void
}

/** An enterprise's telephones and its first salespeople. */
export function Contacts({ enterpriseId, phones, onCall }: Props) {
  // Before there is an answer the list is empty, so the count reads 0 and no rows are drawn.
  // `load` asks again when the retry button is tapped.
  const { answer: people = [], phase, load } = useAnswer(() => getSalespeople(enterpriseId))
  // Keyed by place, since the same number may be listed twice.
  const corporate = phones.map((phone, place) => (
    <Fragment key={place}>
      {place > 0 && ','}
      <Phone number={phone} onCall={() => onCall?.('Corporate')} />
    </Fragment>
  ))
  return (
    <Section title="联系企业">
      <Chapter title="联系企业">
        <Facts empty="--" facts={[['企业电话', phones.length > 0 && corporate]]} />
        <div className="salespeople-head">
          <span className="soft">业务电话（{people.length}）</span>
          <Button size="small" onClick={() => open('home_query_upload', { id: enterpriseId })}>
            <AddOutline /> 上传名片
          </Button>
          {people.length >= SHOWN && (
            <Link onClick={() => open('home_query_salesperson', { enterpriseId })}>{'查看更多>'}</Link>
          )}
        </div>
        {people.slice(0, SHOWN).map((person, place) => (
          <Salesperson key={place} person={person} onCall={() => onCall?.('Business')} />
        ))}
        {phase === 'failed' && <RetryButton onClick={load} />}
      </Chapter>
    </Section>
  )
}

interface PhoneProps {
  number: string
  onCall?(): void
  children?: ReactNode
}

/** A tap calls it, where the device can. */
function Phone({ number, onCall, children = number }: PhoneProps) {
  const bridge = host()
  // Without a host that calls, the content stays plain text and `onCall` is never reached.
  if (!bridge?.phoneCall) return <>{children}</>
  function call() {
    // The number is passed on just as it was written. `onCall` tells of the tap, not of a
    // conversation that took place.
    bridge?.phoneCall?.(number)
    onCall?.()
  }
  return <Link onClick={call}>{children}</Link>
}

export function Salesperson({ person, onCall }: { person: SalespersonRecord; onCall?(): void }) {
  const { SalespersonName, SalespersonJobTitle, ResponsibleRegion, PhoneNum } = person
  return (
    <div className="logo-row">
      <Portrait address={portraitOf(person)} />
      <div>
        <b>{SalespersonName}</b> <span className="soft">{words`${SalespersonJobTitle}|${ResponsibleRegion}`}</span>
        <div>
          {PhoneNum && (
            <Phone number={PhoneNum} onCall={onCall}>
              <span className="number">
                {PhoneNum} <PhoneFill />
              </span>
            </Phone>
          )}
        </div>
      </div>
    </div>
  )
}
