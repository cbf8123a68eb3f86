/*
 * Opens the prescription form without an id, for a new prescription.
 */
import { PrescriptionForm } from '../prescriptions/PrescriptionForm'

export default () => <PrescriptionForm />
