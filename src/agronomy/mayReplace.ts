import { confirm } from '../core/tell'

/**
 * Asks before a save that would undo a colleague's, made since the form began. Treatments are not merged: parts of two
 * would be one that nobody has prescribed. `began` and `newest` tell what is stored then and now.
 */
export const mayReplace = async (noun: string, began: number | undefined, newest: number) =>
  began === undefined ||
  began === newest ||
  confirm(`打开之后，这份${noun}又被修改过。继续保存会覆盖那些修改。`, {
    title: `${noun}已有新的修改`,
    ok: '仍要保存',
    cancel: '返回',
    destroys: true,
  })
