export { openProgramme } from '../ledger/zeroMarkup'
