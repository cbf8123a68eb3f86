import { cartKeys } from '../../cart/keys'
import { replace } from '../../core/address'
import { $http } from '../../core/server'
import { alert, lostMsg, success } from '../../core/tell'
import { goodsAddBody, newGoodsChecks } from '../../goods/creation/goodsAdd'
import { NewGoodsSections } from '../../goods/creation/NewGoodsSections'
import { NewGoodsTour } from '../../goods/creation/NewGoodsTour'
import type { NewGoods } from '../../goods/creation/newGoods'
import { useNewGoods } from '../../goods/creation/useNewGoods'
import { refusalOf } from '../../goods/form/goodsFields'
import { forgetNewGoods } from '../../goods/keys'
import { TitleButton } from '../../ui/buttons'
import { SaveButtons } from '../../ui/forms/SaveButtons'
import { uiKeys } from '../../ui/keys'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'

const title = '添加商品'

const toPicker = () => replace('jinhuo_wyjh_xzhp')

/** The picker finds the saved levels by their description, and buys those with a quantity. */
async function saveNewGoods(form: NewGoods, addsAnother: boolean) {
  const refusal = refusalOf(newGoodsChecks, form)
  if (refusal) {
    const [text, section] = refusal
    document.getElementById(section)?.scrollIntoView()
    return void alert(text)
  }
  const goods = goodsAddBody(form)
  const { data } = await $http({ url: '/Api/OrderPurchase/GoodsAdd', data: { goods }, loading: 'covered', lostMsg })
  if (!data) return void alert('未能确认商品是否已新增，请再次保存，或返回进货列表查看。', '结果未知')
  cartKeys.addGoodsArr.set([...(cartKeys.addGoodsArr.get() ?? []), ...goods.diffFields])
  forgetNewGoods()
  success('新增成功')
  // The next form begins without arguments: a barcode that came with them has its goods now.
  if (addsAnother) replace('jinhuo_wyjh_tjjhsp')
  else toPicker()
}

function leave() {
  forgetNewGoods()
  toPicker()
}

export default () => (uiKeys.isGuide.get() ? <NewGoodsTour title={title} /> : <CreateGoods />)

/** Creates a goods in the middle of a purchase. */
function CreateGoods() {
  const { fields, change, scanned, toggleGeneratedBarCode, importGoods, ...loading } = useNewGoods()

  return (
    <Page
      title={title}
      onBack={leave}
      actions={
        <TitleButton disabled={!fields} onClick={importGoods}>
          导入商品
        </TitleButton>
      }
      foot={fields && <SaveButtons save={addsAnother => saveNewGoods(fields, addsAnother)} />}
    >
      {fields ? (
        <NewGoodsSections {...{ fields, change, scanned, toggleGeneratedBarCode }} />
      ) : (
        <MissingRecord loading={loading} />
      )}
    </Page>
  )
}
