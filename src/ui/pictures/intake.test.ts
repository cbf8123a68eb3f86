import { expect, test } from 'vitest'
import { attachments, type Intake, memberPicture, ownPicture, scaled, storePictures } from './intake'

const MB = 1024 * 1024

test.each<[string, Pick<Intake, 'refusal'>, { name: string; type: string; size: number }, string | undefined]>([
  ['a goods picture', ownPicture, { name: 'a.png', type: 'image/png', size: 10 * MB - 1 }, undefined],
  [
    'a goods picture of the limit',
    ownPicture,
    { name: 'a.png', type: 'image/png', size: 10 * MB },
    '图片大小必须小于10M',
  ],
  ['a table as a goods', ownPicture, { name: 'a.xls', type: '', size: 1 }, '暂不支持此格式附件上传，请选择其他附件'],
  ['a large picture of a member', memberPicture, { name: 'a.jpg', type: 'image/jpeg', size: 20 * MB }, undefined],
  ['a licence in capitals', storePictures, { name: 'A.JPG', type: 'image/jpeg', size: 1 }, undefined],
  ['a licence as a document', storePictures, { name: 'a.pdf', type: '', size: 1 }, '上传的图片格式不正确，请重新选择'],
  ['a recording', attachments, { name: 'a.mp4', type: 'video/mp4', size: 300 * MB }, undefined],
  ['a programme', attachments, { name: 'a.exe', type: '', size: 1 }, '暂不支持此格式附件上传，请选择其他附件'],
  ['a huge recording', attachments, { name: 'a.mp4', type: '', size: 2050 * MB }, '附件大小超过限制，请选择其他附件'],
])('%s', (_, intake, file, refusal) => expect(intake.refusal(file)).toBe(refusal))

test.each([
  [1000, 2000, [500, 1000]],
  [600, 300, [1000, 500]],
])('a picture of %i by %i pixels', (width, height, size) => expect(scaled(width, height, 500)).toEqual(size))
