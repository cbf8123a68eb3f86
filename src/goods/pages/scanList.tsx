import { Button, Popup } from 'antd-mobile'
import { useEffect, useRef, useState } from 'react'
import { back, open } from '../../core/address'
import { $http } from '../../core/server'
import { lostMsg } from '../../core/tell'
import { ChoiceButtons } from '../../ui/ChoiceButtons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page, scrollToTop } from '../../ui/Page'
import { useEscape } from '../../ui/useKeys'
import { baseRecordFor, shownText } from '../base/baseRecord'
import { goodsKeys } from '../keys'
import { classButtons } from '../list/filters'
import { FilterRow } from '../list/GoodsFilterPanel'
import { GoodsSearchHead } from '../list/GoodsSearchHead'
import type { GoodsBaseRecord } from '../records'
import { isAddress } from '../scan/scan'
import { checkTraceCode } from '../scan/traceCode'
import '../../ui/PagedList.css'
import './scanList.css'

const classes = classButtons.filter(({ value }) => value)

function choose(record: GoodsBaseRecord) {
  goodsKeys.scanListChooseGoods.set(baseRecordFor(record, ''))
  back()
}

function showDetails(record: GoodsBaseRecord) {
  goodsKeys.editGoodsBaseMes.set(baseRecordFor(record, '无'))
  open('scanList_detail')
}

/** Goods of the goods base, one of which the goods editor takes over. */
export default function ChooseFromGoodsBase() {
  const [wanted] = useState(() => goodsKeys.editGoodsMore.get())
  const [text, setText] = useState(wanted?.goodsName ?? '')
  const [goodsType, setGoodsType] = useState(String(wanted?.goodsType ?? 1))
  const [isFiltering, setFiltering] = useState(false)
  const [matches, setMatches] = useState<GoodsBaseRecord[]>([])
  const newest = useRef(0)
  useEscape(() => setFiltering(false), isFiltering)

  async function search(goodName: string) {
    if (!goodName) return
    const request = ++newest.current
    goodsKeys.editGoodsMore.set({ goodsName: goodName, goodsType })
    const { data } = await $http<GoodsBaseRecord[] | null>({
      url: '/api/GoodsBase/GoodsSearch',
      data: { goodsCodeType: goodsType, barCode: '', goodName, registerID: '' },
      loading: true,
      showMsg: 'alert',
      lostMsg,
    })
    if (request !== newest.current) return
    setMatches(data ?? [])
    scrollToTop()
  }

  useEffect(() => {
    search(text)
  }, [])

  function scanned(address: string) {
    search(address)
    if (!isAddress(address)) return
    checkTraceCode(address).catch(() => {})
    const data = { qrCode: address, searchSourceType: 1 }
    $http({ url: '/Api/GoodsBase/AddSearchLog', data, showMsg: false }).catch(() => {})
  }

  function leave() {
    goodsKeys.editGoodsMore.remove()
    back()
  }

  return (
    <Page
      title="选择商品"
      onBack={leave}
      head={
        <GoodsSearchHead
          text={text}
          onChange={setText}
          onSearch={search}
          onScan={scanned}
          onFilter={() => setFiltering(true)}
        >
          <span className="soft">共{matches.length}种商品</span>
        </GoodsSearchHead>
      }
    >
      {matches.length === 0 && <EmptyPicture />}
      <div>
        <ul className="paged-list">
          {matches.map((match, index) => (
            <li key={index} className="card base-match" onClick={() => choose(match)}>
              <div>
                <b>{shownText(match.goodName, '商标名：')}</b>
                <div className="soft">{match.specPackage || match.specPackageStr}</div>
                <div className="soft">{shownText(match.manufacturerName, '生产商：')}</div>
              </div>
              <Button
                size="small"
                onClick={event => {
                  event.stopPropagation()
                  showDetails(match)
                }}
              >
                详情
              </Button>
            </li>
          ))}
        </ul>
      </div>
      <Popup visible={isFiltering} position="top" bodyClassName="goods-filter" onMaskClick={() => setFiltering(false)}>
        <FilterRow label="商品类型">
          <ChoiceButtons options={classes} value={goodsType} onChange={setGoodsType} />
        </FilterRow>
        <div className="goods-filter-buttons">
          <Button onClick={() => setFiltering(false)}>取 消</Button>
          <Button
            color="primary"
            onClick={() => {
              setFiltering(false)
              search(text)
            }}
          >
            查 询
          </Button>
        </div>
      </Popup>
    </Page>
  )
}
