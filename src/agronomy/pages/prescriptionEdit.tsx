/*
 * Opens the prescription form for the id in the address.
 */
import { getUrlParam } from '../../core/navigation/address'
import { PrescriptionForm } from '../prescriptions/PrescriptionForm'

/**
 * A missing id is passed on as undefined instead of null.
 */
export default () => <PrescriptionForm id={getUrlParam('id') ?? undefined} />
