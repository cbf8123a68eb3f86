/*
 * Edits the diagnoses of a prescription draft, one tab at a time. The draft belongs to the caller:
 * each line reads from the diagnosis of the active tab, and a choice goes up through change as a
 * partial draft. Most lines open a sheet of options and are kept as text joined by commas, which
 * is split again when the sheet reopens. Medication is picked outside this form, so that line
 * hands the whole draft to toSelectGoods.
 */
import { Button } from 'antd-mobile'
import type { Entry } from '../../core/storage/keyForms'
import { toast } from '../../core/tell'
import { ChoiceField } from '../../ui/forms/Field'
import { useSubmit } from '../../ui/submit'
import { pickMany, pickMeasures, pickPests } from './choices'
import { choicesOf, type DiagnosisFormEntry, measuresText } from './codec'
import { type Draft, diagnosisAdded, diagnosisEdited, diagnosisRemoved, MOST_DIAGNOSES } from './draft'
import { getConfig, toSelectGoods } from './keptDraft'
import { formKeys } from './keys'
import { getPestsList } from './requests'
import { DiagnosisTabs, Medication } from './Sheet'

export interface DraftProps {
  draft: Draft
  change(edited: Partial<Draft>): void
}

/** A line whose sheet may have to wait for its options; a second tap meanwhile opens no second one. */
function SheetField({ pick, ...field }: { label: string; text: string; pick(): Promise<void> }) {
  const { submit } = useSubmit()
  return <ChoiceField {...field} placeholder="请选择" onClick={() => submit(pick)} />
}

interface FindingProps {
  label: string
  /**
   * The stored entry and not its list, so that the options can be read at the time of the tap.
   */
  options: Entry<string[]>
  text: string
  onChange(text: string): void
}

/** A line that holds any of the configured options. */
export function FindingField({ label, options, text, onChange }: FindingProps) {
  async function pick() {
    // Must come before options.get(), which would otherwise read the entry before the
    // configuration is loaded.
    await getConfig()
    const chosen = await pickMany(label, options.get() ?? [], choicesOf(text))
    // A dismissed sheet gives undefined and changes nothing. An empty choice is an array and so
    // passes, which clears the line to ''.
    if (chosen) onChange(chosen.join(','))
  }
  return <SheetField {...{ label, text, pick }} />
}

/**
 * The first item is both the field of the diagnosis that the line edits and its React key, so it
 * has to match a field of DiagnosisFormEntry.
 */
const findingLines = [
  ['selectedShbwLabels', '受害部位', formKeys.shbwRe],
  ['selectedZzLabels', '症状', formKeys.zzRe],
  ['selectedBzLabels', '病征', formKeys.bzRe],
] as const

export function DiagnosisFields({ draft, change }: DraftProps) {
  const { diagnoses, activeTab } = draft
  // activeTab has to be a valid index, as the lines below read from this diagnosis without a
  // check. The delete button appears only from two diagnoses on, so the last one cannot be removed
  // here.
  const diagnosis = diagnoses[activeTab]
  // Passes on only the diagnoses, which leaves the tab and the other draft fields alone.
  const edit = (edited: Partial<DiagnosisFormEntry>) => change({ diagnoses: diagnosisEdited(draft, edited).diagnoses })

  async function pickResult() {
    // Pests are looked up by crop, so without a crop no request is made and a toast asks for one.
    const pests = draft.cropName ? await getPestsList(draft.cropName) : undefined
    if (!pests) return toast('请先选择作物')
    const chosen = await pickPests(pests, choicesOf(diagnosis.justifyResult))
    if (chosen) edit({ justifyResult: chosen.join(',') })
  }

  async function pickControl() {
    await getConfig()
    const checkedFzcs = await pickMeasures(formKeys.csRe.get() ?? [], diagnosis.checkedFzcs)
    if (checkedFzcs) edit({ checkedFzcs })
  }

  // At MOST_DIAGNOSES the draft stays as it is and a toast names the limit.
  function addRecipeItem() {
    if (diagnoses.length < MOST_DIAGNOSES) change(diagnosisAdded(draft))
    else toast(`最多添加${MOST_DIAGNOSES}个诊断信息`)
  }

  return (
    <DiagnosisTabs count={diagnoses.length} active={activeTab} onChange={activeTab => change({ activeTab })}>
      {findingLines.map(([name, label, options]) => (
        <FindingField
          key={name}
          {...{ label, options }}
          text={diagnosis[name]}
          onChange={text => edit({ [name]: text })}
        />
      ))}
      <SheetField label="诊断结果" text={diagnosis.justifyResult} pick={pickResult} />
      <SheetField label="防治措施" text={measuresText(diagnosis.checkedFzcs)} pick={pickControl} />
      <ChoiceField
        label="用药"
        placeholder="请选择"
        text={diagnosis.recipeGoods}
        onClick={() => toSelectGoods(draft)}
      />
      {diagnosis.recipeGoodsParams.map((line, at) => (
        <Medication key={at} line={line} />
      ))}
      <div className="page-buttons">
        {diagnoses.length > 1 && (
          <Button key={activeTab} color="danger" fill="outline" onClick={() => change(diagnosisRemoved(draft))}>
            删除诊断{activeTab + 1}
          </Button>
        )}
        <Button onClick={addRecipeItem}>添加诊断</Button>
      </div>
    </DiagnosisTabs>
  )
}
