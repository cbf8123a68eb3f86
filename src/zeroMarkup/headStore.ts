import { checkMenuPermission } from '../account/menu'

/** Whoever keeps the crops of the programme keeps its goods too, and sees the sales of all branches. */
export const isHeadStore = () => checkMenuPermission('/zeroPriceCrop')
