import { Avatar, Button } from 'antd-mobile'
import { AddOutline, PhoneFill } from 'antd-mobile-icons'
import { Chapter, Facts } from '../../agronomy/Chapter'
import { open } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { RetryButton } from '../../ui/lists/Rows'
import { useAnswer } from '../../ui/useAnswer'
import { getSalespeople } from '../queryService'
import { Link, Section } from '../Reading'
import type { SalespersonRecord } from '../records'
import { portraitOf } from './enterprise'
import './enterprise.css'

/** `line` tells the enterprise's own number from a salesperson's. */
export type Dial = (number: string, line: 'Corporate' | 'Business') => void

const SHOWN = 3

interface Props {
  enterpriseId: string
  phone?: string | null
  /** Without it the numbers are only shown. */
  dial?: Dial
}

/** An enterprise's telephone and its first salespeople. */
export function Contacts({ enterpriseId, phone, dial }: Props) {
  const { answer: people = [], phase, load } = useAnswer(() => getSalespeople(enterpriseId))
  const corporate = phone && dial ? <Link onClick={() => dial(phone, 'Corporate')}>{phone}</Link> : phone
  return (
    <Section title="联系企业">
      <Chapter title="联系企业">
        <Facts empty="--" facts={[['企业电话', corporate]]} />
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
          <Salesperson key={place} person={person} dial={dial} />
        ))}
        {phase === 'failed' && <RetryButton onClick={load} />}
      </Chapter>
    </Section>
  )
}

export function Salesperson({ person, dial }: { person: SalespersonRecord; dial?: Dial }) {
  const { SalespersonName, SalespersonJobTitle, ResponsibleRegion, PhoneNum } = person
  const phone = (
    <span className="number">
      {PhoneNum} <PhoneFill />
    </span>
  )
  return (
    <div className="logo-row">
      <Avatar src={portraitOf(person) ?? ''} />
      <div>
        <b>{SalespersonName}</b> <span className="soft">{words`${SalespersonJobTitle}|${ResponsibleRegion}`}</span>
        <div>{PhoneNum && dial ? <Link onClick={() => dial(PhoneNum, 'Business')}>{phone}</Link> : phone}</div>
      </div>
    </div>
  )
}
