/*
 * Hands SheetPage a loader that fetches the rendered templates and lets renderedSheet build the
 * sheet for the profile; the edit and back actions both replace the current address.
 */
import { replace } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import type { RenderedTemplate } from '../records'
import { SheetPage } from '../SheetPage'
import { renderedSheet } from './basics'
import type { BasicProfile } from './profiles'

/**
 * The request names no type; the choice by profile.type comes afterwards, in renderedSheet.
 */
const getRendered = () => $list<RenderedTemplate>({ url: '/Api/SmallTicket/SmallTicketList', lostMsg })

/** A receipt as the server renders it under the basic settings. */
export const BasicView = ({ profile }: { profile: BasicProfile }) => (
  <SheetPage
    title={profile.name}
    load={async () => renderedSheet(await getRendered(), profile)}
    onEdit={() => replace(profile.pages.editor)}
    onBack={() => replace('xiaopiao')}
  />
)
