import { forgetPagesOf } from '../core/navigation/address'
import { book } from '../core/servers/book'
import { settleDoubt } from '../core/servers/doubts'
import { showAnew } from '../core/servers/server'
import { success } from '../core/tell'

type Write = Parameters<typeof book>[0]

/** What the page does that shows the record. */
export interface Shown extends Pick<Write, 'reload'> {
  /** Also follows when the user has found an earlier try done. */
  onGone(): void
  onRefused(): void
}

export const inList = ({ reload }: { reload(): unknown }): Shown => ({
  onGone: reload,
  onRefused: reload,
  reload,
})

interface TakenBack extends Shown, Omit<Write, 'row' | 'id' | 'finish' | 'reload'> {
  id: string
  /** Said when it is done. */
  done: string
}

/** Deletes or revokes a record, once the user has agreed. */
export async function takeBack({ id, done, onGone, onRefused, ...write }: TakenBack) {
  function finish() {
    settleDoubt(id)
    forgetPagesOf(id)
    onGone()
  }
  // A record is taken back once, though each try may send an id of its own.
  await book({ ...write, row: id, digest: 0, finish }).catch(showAnew(onRefused))
  success(done)
  finish()
}
