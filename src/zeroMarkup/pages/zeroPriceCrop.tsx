/*
 * Lists the crops by name and state, and is where they are added, edited, deleted and given their
 * goods. Adding, editing and deleting take a reload callback that asks for the crops in use again.
 * Binding works differently: the crop's binding is fetched and stored first, and only then does
 * the page that changes it open, which finds it in storage.
 */
import { useEffect } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { open, replace } from '../../core/navigation/address'
import { $http, showAnew } from '../../core/servers/server'
import { confirm, lostMsg, success } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { ScanButton } from '../../goods/scan/ScanButton'
import { stockKeys } from '../../stock/keys'
import { getCKList } from '../../stock/warehouses'
import { RowButton, TitleButton } from '../../ui/buttons'
import { FilterBar } from '../../ui/lists/FilterBar'
import { selectFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { addCrop, editCrop } from '../crops/cropDialog'
import { cropFields } from '../crops/cropForm'
import { fetchBinding } from '../crops/keptBinding'
import { FigureCard } from '../FigureCard'
import type { ZeroPriceCropRecord } from '../records'

type Query = Record<'cropName' | 'state', string>

/**
 * The values are the texts 'true' and 'false' because the query holds strings only; the empty text
 * stands for no choice and is turned into null in the request.
 */
const stateFilter = selectFilter<Query>({
  label: '作物状态',
  field: 'state',
  noun: '状态',
  placeholder: '-请选择作物状态-',
  options: [
    { value: 'true', label: '启用' },
    { value: 'false', label: '禁用' },
  ],
})

/**
 * Nothing is sent until the question is confirmed. The server takes a list of ids, so the one id
 * is wrapped in an array.
 */
async function deleteCrop({ id, cropName }: ZeroPriceCropRecord, reload: () => unknown) {
  const question = (
    <>
      <strong>{cropName}</strong>
      <div>确定要删除吗</div>
    </>
  )
  if (!(await confirm(question, { destroys: true }))) return
  const request = { url: '/Api/ZeroPriceCrop/Delete', data: [id], lostMsg }
  // Also after a lost answer, which may hide a deletion.
  await $http({ ...request, loading: 'covered' }).finally(() => void reload())
  // A rejected request passes through finally and leaves the function there, so this message
  // appears only after the request went through. The reload is not waited for.
  success('删除成功')
}

/**
 * fetchBinding writes the binding, its ids and the crop's id to storage. When the next page calls
 * openBinding with the same crop id, it takes these and need not ask the server a second time.
 */
async function bindGoods(cropId: string, cropName: string, reload: () => unknown) {
  await fetchBinding(cropId).catch(showAnew(reload))
  open('zeroPriceCrop_bindGoods', { cropId, cropName })
}

function leave() {
  stockKeys.dbcbGoodsName.remove()
  replace('allMenu')
}

/**
 * Both the first query and the one after a change. The reset of the filter bar is wider: it
 * empties the state too and so asks for crops in either state.
 */
const cropsInUse: Query = { cropName: '', state: 'true' }

/** The crops for which members may buy without markup. Whatever was done to one, the list begins anew. */
export default function Crops() {
  // '' becomes null here, while 'false' is a filled string and therefore passes as it is; a test
  // for the boolean would lose the disabled crops.
  const list = useServerList<ZeroPriceCropRecord, Query, string | number | null>(
    '/Api/ZeroPriceCrop/GetList',
    cropsInUse,
    { pageSize: 'all', body: ({ cropName, state }) => ({ cropName, state: state || null }), lostMsg },
  )
  // Names both fields, so neither an old search nor an old state filter survives. A crop that was
  // just disabled is therefore no longer asked for.
  const beginAnew = () => void list.ask(cropsInUse)
  const { submit } = useSubmit()
  // void keeps the promise from becoming the effect's return value, which React would take for a
  // cleanup function.
  useEffect(() => void getCKList(), [])

  return (
    <Page
      title="零差价作物"
      onBack={leave}
      actions={<TitleButton onClick={() => submit(() => addCrop(beginAnew))}>新增作物</TitleButton>}
      head={
        <div className="search-head">
          <SearchLine placeholder="输入名称查找" {...searchedBy(list, 'cropName')}>
            <ScanButton onScan={cropName => list.ask({ cropName })} />
          </SearchLine>
          <FilterBar<Query> list={list} filters={[stateFilter]} reset={{ cropName: '', state: '' }}>
            {list.totalCount !== undefined && (
              <span className="soft">作物合计：{String(list.dataExtend ?? list.totalCount)}</span>
            )}
          </FilterBar>
        </div>
      }
      foot={<MenuTabs of="R_ERP_1007" />}
    >
      <PagedList list={list} idOf={crop => crop.id}>
        {crop => <CropCard crop={crop} reload={beginAnew} />}
      </PagedList>
    </Page>
  )
}

/**
 * What is shown comes from cropFields, where missing texts are '' and dates are cut to ten
 * characters. Editing and deleting are given the record itself, as the server sent it.
 */
function CropCard({ crop, reload }: { crop: ZeroPriceCropRecord; reload(): unknown }) {
  // Called in each card, so that the state of a running action belongs to one crop and not to the
  // whole list.
  const { submit } = useSubmit()
  const {
    id: cropId,
    state,
    cropName,
    bigType,
    smallType,
    yearSomeCooked,
    plantStartDate,
    plantEndDate,
  } = cropFields(crop)
  // cropFields writes dates with hyphens, and the global flag turns all four hyphens of a full
  // season back into slashes. Without a first day the result is '', and the label stands alone.
  const season = plantStartDate && `${plantStartDate} 至 ${plantEndDate}`.replace(/-/g, '/')
  return (
    <FigureCard
      name={
        <>
          {cropName} <span className={state ? 'soft' : 'mark'}>{state ? '启用' : '停用'}</span>
        </>
      }
      figure={<span className="price">{toThousands(crop.onePrice)} 元/亩</span>}
    >
      <span className="soft">
        {[bigType, smallType, yearSomeCooked && `一年${yearSomeCooked}熟`].filter(Boolean).join(' · ')}
      </span>
      <span className="soft number">种植时间：{season}</span>
      <span className="soft number">创建时间：{crop.createTime?.slice(0, 10)}</span>
      <div className="row-buttons">
        <RowButton text="绑定商品" onClick={() => submit(() => bindGoods(cropId, cropName, reload))} />
        <RowButton text="查看商品" onClick={() => open('zeroPriceCrop_checkGoods', { cropId, cropName })} />
        <RowButton text="编辑" onClick={() => submit(() => editCrop(crop, reload))} />
        <RowButton text="删除" onClick={() => submit(() => deleteCrop(crop, reload))} />
      </div>
    </FigureCard>
  )
}
