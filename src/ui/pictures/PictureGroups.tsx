import type { ReactNode } from 'react'
import { type StoredFile, uploadAddress } from '../../core/servers/upload'
import { FieldLabel } from '../forms/Field'
import { type Intake, storePictures } from './intake'
import { PictureList } from './PictureList'

/** A picture of a store, a certificate or a destruction, as its record carries it. */
export interface TypedPicture {
  imageUrl: string
  /** Which group it belongs to: 1, 3, 4 and 5 are those of a form with four of them. */
  imageType: number
}

interface Props {
  /** The groups in the order shown. */
  groups: { title: string; imageType: number }[]
  value: TypedPicture[]
  onChange(pictures: TypedPicture[]): void
  intake?: Intake
  addressOf?(stored: StoredFile): string
}

/** Pictures in groups of up to five. */
export const PictureGroups = ({
  groups,
  value,
  onChange,
  intake = storePictures,
  addressOf = uploadAddress,
}: Props) => (
  <>
    {groups.map(({ title, imageType }) => (
      <PictureGroup key={imageType} title={title}>
        <PictureList
          intake={intake}
          addressOf={addressOf}
          value={value.filter(picture => picture.imageType === imageType).map(picture => picture.imageUrl)}
          onChange={addresses =>
            onChange([
              ...value.filter(picture => picture.imageType !== imageType),
              ...addresses.map(imageUrl => ({ imageUrl, imageType })),
            ])
          }
        />
      </PictureGroup>
    ))}
  </>
)

/** What shall be seen on the pictures, above them. */
export const PictureGroup = ({ title, children }: { title: string; children: ReactNode }) => (
  <div className="field wide" role="group" aria-label={title}>
    <FieldLabel>{title}</FieldLabel>
    {children}
  </div>
)
