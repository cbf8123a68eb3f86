/*
 * Shows choices in a sheet and hands the tapped one itself, not its label, to whoever awaits
 * `pickOption`. The typed text lives in the sheet alone, so each opening starts unfiltered.
 */
import { useState } from 'react'
import { matches } from '../../core/input/matches'
import { HeldList } from '../lists/HeldList'
import { askOver } from '../overlay'
import { Sheet } from '../Sheet'
import './pickOption.css'
import { TextInput } from '../forms/TextInput'

/**
 * Ten choices bring the search field, nine do not.
 */
const SEARCHED_FROM = 10

/** Has one of a list tapped, in a sheet over the page; a long list can be searched. Undefined for none. */
export const pickOption = <Choice,>(title: string, choices: Choice[], labelOf: (choice: Choice) => string) =>
  askOver<Choice>(answer => <OptionSheet {...{ title, choices, labelOf, answer }} />)

interface Props<Choice> {
  title: string
  choices: Choice[]
  /**
   * Gives both the button's text and what the typed text is matched against.
   */
  labelOf(choice: Choice): string
  answer(choice?: Choice): void
}

function OptionSheet<Choice>({ title, choices, labelOf, answer }: Props<Choice>) {
  const [text, setText] = useState('')
  // The field hangs on the count of `choices`, not of the rows left: 12 narrowed to 2 keep it.
  return (
    <Sheet title={title} onClose={() => answer()}>
      {choices.length >= SEARCHED_FROM && (
        <TextInput type="search" placeholder="输入名称查找" value={text} onChange={setText} />
      )}
      <HeldList
        className="option-sheet"
        rows={choices.filter(choice => matches(text, labelOf(choice)))}
        question={text}
      >
        {choice => (
          <button type="button" onClick={() => answer(choice)}>
            {labelOf(choice)}
          </button>
        )}
      </HeldList>
    </Sheet>
  )
}
