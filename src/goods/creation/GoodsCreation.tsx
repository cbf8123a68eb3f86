import { useEffect, useRef } from 'react'
import { useHostCallback } from '../../core/host/host'
import type { Check } from '../../core/input/checks'
import { alert, success } from '../../core/tell'
import { TitleButton } from '../../ui/buttons'
import { FormFrame } from '../../ui/forms/FormPage'
import { type SaveButton, SaveButtons } from '../../ui/forms/SaveButtons'
import { uiKeys } from '../../ui/keys'
import { MissingRecord } from '../../ui/MissingRecord'
import { type GoodsCheck, refusalOf } from '../form/goodsFields'
import { forgetNewGoods } from '../keys'
import { cutToAddress } from '../scan/scan'
import { addGoods } from './addGoods'
import { type GoodsAddBody, goodsAddBody } from './goodsAdd'
import { type NewGoodsLook, NewGoodsSections } from './NewGoodsSections'
import { NewGoodsTour } from './NewGoodsTour'
import type { NewGoods } from './newGoods'
import { withLockedDeposits } from './newLevels'
import { type NewGoodsSource, useNewGoods } from './useNewGoods'

/** What tells the pages that create a goods apart. */
export interface CreationProfile extends NewGoodsSource, NewGoodsLook {
  checks: GoodsCheck<NewGoods>[]
  /** Those of the beginner's tour, where they are not the usual ones. */
  practiceChecks?: Check<NewGoods>[]
  /** For a page that leads on in one way alone. */
  onlyButton?: SaveButton
  /** Takes the goods that the server has created, and leads on. */
  onSaved(goods: GoodsAddBody, addsAnother: boolean): void
  /** Where the arrow leads. */
  leave(): void
}

const title = '添加商品'

async function saveNewGoods({ checks, onSaved }: CreationProfile, form: NewGoods, addsAnother: boolean) {
  const refusal = refusalOf(checks, form)
  if (refusal) {
    const [text, section] = refusal
    document.getElementById(section)?.scrollIntoView()
    return void alert(text)
  }
  const { goods, isAsShown } = await addGoods(goodsId => goodsAddBody(form, goodsId))
  forgetNewGoods()
  if (isAsShown) success('新增成功')
  onSaved(goods, addsAnother)
}

/** A goods that the catalogue lacks, with all its package levels and their prices. */
export const GoodsCreation = ({ profile }: { profile: CreationProfile }) =>
  uiKeys.isGuide.get() ? (
    <NewGoodsTour title={title} checks={profile.practiceChecks} />
  ) : (
    <CreateGoods profile={profile} />
  )

function CreateGoods({ profile }: { profile: CreationProfile }) {
  const { fields, change, save, scanned, toggleGeneratedBarCode, importGoods, ...loading } = useNewGoods(profile)

  // What is scanned before the form has come waits for it; then the form hears the scanner itself.
  const early = useRef<Parameters<typeof scanned>>()
  useHostCallback('getcode', (code, text = code) => {
    early.current = [cutToAddress(text), code]
  })
  useEffect(() => {
    if (fields && early.current) void scanned(...early.current)
  }, [!fields])

  function leave() {
    forgetNewGoods()
    profile.leave()
  }

  return (
    <FormFrame
      title={title}
      onBack={leave}
      actions={
        !profile.isNamed && (
          <TitleButton disabled={!fields} onClick={importGoods}>
            导入商品
          </TitleButton>
        )
      }
      foot={
        fields && (
          <SaveButtons
            only={profile.onlyButton}
            save={addsAnother => save(typed => saveNewGoods(profile, withLockedDeposits(typed), addsAnother))}
          />
        )
      }
    >
      {fields ? (
        <NewGoodsSections look={profile} {...{ fields, change, scanned, toggleGeneratedBarCode }} />
      ) : (
        <MissingRecord loading={loading} />
      )}
    </FormFrame>
  )
}
