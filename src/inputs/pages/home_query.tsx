/*
 * Collects what to search for, with one form for each tab, and hands it to the list page. The
 * forms are held side by side, so changing tabs loses nothing that was typed. Searching stores the
 * current tab and its form before opening the list, and the next mount starts from that stored
 * state. Leaving by the back button removes it, so a later visit starts blank.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { loading } from '../../core/tell'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions, withCurrent } from '../../ui/choices/options'
import { Field, Select } from '../../ui/forms/Field'
import { FormFrame } from '../../ui/forms/FormPage'
import { TextInput } from '../../ui/forms/TextInput'
import { useAnswer } from '../../ui/useAnswer'
import { inputKeys } from '../keys'
import { getCategories, getChoices, getFormulations, report } from '../queryService'
import { type ChoiceList, fertilizerProductList, reportedSearch, type SearchForm, searches } from '../search/forms'
import '../inputs.css'
import { Tabs } from '../../ui/choices/Tabs'

async function getChoiceLists(): Promise<Record<ChoiceList, string[]>> {
  // The three requests start together and are awaited as one, so if one of them rejects no list
  // arrives at all. The fourth list is a constant and is added afterwards.
  const lists = Promise.all([getCategories(), getFormulations(), getChoices('/get_FertilizerForm')])
  const [categories, formulations, fertilizerCategories] = await loading(lists, { covered: true, text: '加载中...' })
  return { categories, formulations, fertilizerCategories, fertilizerProductList }
}

/** The search for registered pesticides, fertilisers and seeds. No field is required. */
export default function InputSearch() {
  // The getter itself is passed, so React calls it once on the first render. It is called without
  // its object and must not rely on "this".
  const [last] = useState(inputKeys.home_query_form.get)
  // A stored type counts only if a search exists at that place; otherwise the first tab is chosen.
  const [type, setType] = useState(last && searches[last.type] ? Number(last.type) : 0)
  // Each form starts from its blank, and the stored one is laid over the blank of its own tab.
  // Fields that the stored form lacks thus keep their blank values, and the other tabs stay
  // untouched.
  const [forms, setForms] = useState(() =>
    searches.map(({ blank }, at) => ({ ...blank, ...(at === Number(last?.type) && last?.form) })),
  )
  const { answer: lists } = useAnswer(getChoiceLists)
  const form = forms[type]
  // The current form is found by identity and replaced by a copy; the rest are kept. Edits build
  // on the forms of this render, so fields that change together belong in one call.
  const change = (edited: SearchForm) => setForms(forms.map(other => (other === form ? { ...form, ...edited } : other)))

  function toList() {
    report('e_btn_query_Agricontent', reportedSearch(searches[type], form))
    // Stored before the list opens, so that coming back finds the same tab and entries.
    inputKeys.home_query_form.set({ type, form })
    open('home_query_list', { type, parms: JSON.stringify(form) })
  }
  function leave() {
    // Removed before going back; otherwise the next visit would be filled with the old entries.
    inputKeys.home_query_form.remove()
    back()
  }

  return (
    <FormFrame
      title="查农资"
      onBack={leave}
      head={
        <Tabs tabs={searches.map(({ name }, at) => ({ value: at, label: name }))} value={type} onChange={setType} />
      }
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={toList}>
            查询
          </Button>
        </div>
      }
    >
      <div className="card narrow">
        {searches[type].lines.map(({ field, label, choices, example = '' }) => {
          // The text conversion turns an undefined field into the word "undefined", so each blank
          // has to supply a value for every field named in its lines.
          const control = { value: String(form[field]), onChange: (text: string) => change({ [field]: text }) }
          return (
            <Field key={field} label={label}>
              {choices ? (
                <Select
                  {...control}
                  placeholder={`请选择${label}`}
                  options={withCurrent(asOptions(lists?.[choices] ?? []), control.value)}
                />
              ) : (
                <TextInput {...control} placeholder={`请输入${label}${example}`} onEnterPress={toList} />
              )}
            </Field>
          )
        })}
        {'GM' in form && (
          <ChoiceButtons
            label="是否转基因"
            options={asOptions(['是', '否'])}
            value={form.GM ? '是' : '否'}
            onChange={answer => change({ GM: answer === '是' })}
          />
        )}
      </div>
    </FormFrame>
  )
}
