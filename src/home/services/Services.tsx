/*
 * Draws a search field and the service tiles, and leads each tap to a page, a mini program or a
 * web address. The tile lists are built once, when the module loads, so each `go` is a function
 * that waits for its tap; `follow` sends the tile's usage event, if it has one, and then calls
 * `go`. The assistant's tile alone depends on state: the stored setting decides the first render,
 * and the configuration's answer then corrects both the tile and the stored value.
 */
import { Badge } from 'antd-mobile'
import {
  AudioOutline,
  CameraOutline,
  ChatCheckOutline,
  CompassOutline,
  EnvironmentOutline,
  GiftOutline,
  MessageOutline,
  PicturesOutline,
  SearchOutline,
  ShopbagOutline,
  TextOutline,
} from 'antd-mobile-icons'
import { type ReactNode, useEffect, useState } from 'react'
import { host, useHostCallback } from '../../core/host/host'
import { openMiniProgram } from '../../core/host/miniProgram'
import { open } from '../../core/navigation/address'
import { openAddress } from '../../core/navigation/openAddress'
import { getQuietly } from '../../core/servers/server'
import { Collectors } from '../../core/servers/usage'
import { appConfigUrl, assistantUrl, isProjectVk, learningOriginalId, mallOriginalId } from '../../core/settings'
import { homeKeys } from '../keys'
import './Services.css'
import { TextInput } from '../../ui/forms/TextInput'

interface Service {
  name: string
  icon: ReactNode
  /** The usage event of a tap. */
  event?: string
  go(): void
}

/**
 * Returns a function instead of opening at once: the lists below call this while the module loads.
 */
const page = (name: string) => () => open(name)

const miniProgram = (path: string, originalId: string) => () => openMiniProgram(path, originalId)

const everywhere: Service[] = [
  { name: '查农资', icon: <SearchOutline />, event: 'e_btn_query_AgriSearch', go: page('home_query') },
  { name: '看图识病', icon: <CameraOutline />, event: 'e_btn_query_Diseases', go: page('home_recognizeDiseases') },
  { name: '农资商城', icon: <ShopbagOutline />, go: miniProgram('pages/home/home', mallOriginalId) },
  {
    name: '学农技',
    icon: <TextOutline />,
    event: 'e_btn_query_AgriKnowledge',
    go: miniProgram('pages/FIndex/index', learningOriginalId),
  },
  {
    name: '商机大厅',
    icon: (
      <Badge content="NEW">
        <CompassOutline />
      </Badge>
    ),
    event: 'e_btn_query_SearchSurroundings',
    go: page('home_businessOpportunity'),
  },
  { name: '查周边', icon: <EnvironmentOutline />, go: page('home_query_periphery') },
]

/**
 * These are left out where `isProjectVk` is set.
 */
const ofStandardEdition: Service[] = [
  { name: '积分商城', icon: <GiftOutline />, go: page('erpShop') },
  { name: '图例征集', icon: <PicturesOutline />, go: page('cropPestsCollect') },
  { name: '反馈中心', icon: <MessageOutline />, go: page('toFeedbackCenter') },
]

const assistant: Service = {
  name: '智能助手',
  icon: <ChatCheckOutline />,
  // Resolved against the current page at the tap, so the setting may be a relative address; an
  // absolute one keeps its own host.
  go: () => openAddress(new URL(assistantUrl, location.href).href),
}

/** What the platform offers every store, whatever its menu: a search for pests by word or voice, and its other services. */
export function Services() {
  const showsAssistant = useShowChat()
  // The assistant stands last: nothing moves when it goes.
  const services = [...everywhere, ...(isProjectVk ? [] : ofStandardEdition), ...(showsAssistant ? [assistant] : [])]
  return (
    <section className="services card">
      <PestSearch />
      <div className="service-tiles">
        {services.map(service => (
          <button key={service.name} type="button" onClick={() => follow(service)}>
            <span>{service.icon}</span>
            {service.name}
          </button>
        ))}
      </div>
    </section>
  )
}

function follow({ event, go }: Service) {
  // Goes out before `go`, which may leave the page. A tile without an event, such as 农资商城, is
  // followed unreported.
  if (event) Collectors.send(event, 'index')
  go()
}

function PestSearch() {
  const [typed, type] = useState('')
  // An empty result opens nothing. Spoken words go to another page than typed ones, which are
  // trimmed and sent on Enter.
  useHostCallback('onRecordingCallback', keyword => keyword && open('home_speechRecognition', { keyword }))
  return (
    <div className="pest-search">
      <TextInput
        type="search"
        enterKeyHint="search"
        placeholder="查病虫草害"
        value={typed}
        onChange={type}
        onEnterPress={() => typed.trim() && open('home_recognizeDiseases_search', { keyword: typed.trim() })}
      />
      {host()?.showRecordingDialog && (
        <button type="button" aria-label="语音查询" onClick={() => host()?.showRecordingDialog?.()}>
          <AudioOutline />
        </button>
      )}
    </div>
  )
}

/** The app's configuration can switch the assistant off; without an answer it is on. */
function useShowChat() {
  // Nothing stored counts as on. A stored `false` hides the tile from the first render, so it
  // doesn't flash up before the configuration arrives.
  const [showChat, setShowChat] = useState(homeKeys.showChat.get() !== false)
  useEffect(() => {
    getQuietly<{ showChat?: unknown }>(appConfigUrl).then(configuration => {
      // Only an explicit `false` switches it off. A configuration without `showChat` gives
      // `undefined !== false`, which is true, and that also replaces a `false` stored earlier.
      const isOn = configuration?.showChat !== false
      homeKeys.showChat.set(isOn)
      setShowChat(isOn)
    })
  }, [])
  return showChat
}
