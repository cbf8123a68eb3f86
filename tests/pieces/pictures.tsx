/** The pictures of a store's licence, put on the page by themselves. */
import { createRoot } from 'react-dom/client'
import { PictureGroups, type TypedPicture } from '../../src/ui/pictures/PictureGroups'
import { useUploadImg } from '../../src/ui/pictures/useUploadImg'

function Licence() {
  const { pictures, setPictures } = useUploadImg<TypedPicture>()
  return <PictureGroups groups={[{ title: '营业执照', imageType: 1 }]} value={pictures} onChange={setPictures} />
}

createRoot(document.getElementById('app')!.appendChild(document.createElement('section'))).render(<Licence />)
