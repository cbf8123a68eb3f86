/*
 * Checks which files each intake takes or refuses, with which message, and then the size at which
 * a picture is drawn anew. The files are plain objects with a name, type and size, so even a
 * recording of 300 MB needs no bytes. Refusals are asked through `fileRefusal`, which adds the
 * check for empty pictures to the intake's own rule.
 */
import { expect, test } from 'vitest'
import {
  attachments,
  buyerPhoto,
  fileRefusal,
  type Intake,
  memberPicture,
  ownPicture,
  registrationPictures,
  scaled,
  storePictures,
} from './intake'

const MB = 1024 * 1024

// The first two rows hold while `constantsImgSize` is 10. `ownPicture` compares with `>=` and
// refuses 10 MB itself, `registrationPictures` with `>` and takes it.
test.each<[string, Pick<Intake, 'refusal'>, { name: string; type: string; size: number }, string | undefined]>([
  [
    'a goods picture below the limit is taken',
    ownPicture,
    { name: 'a.png', type: 'image/png', size: 10 * MB - 1 },
    undefined,
  ],
  [
    'one of the limit is too large',
    ownPicture,
    { name: 'a.png', type: 'image/png', size: 10 * MB },
    '图片大小必须小于10M',
  ],
  [
    'a table is no picture of a goods',
    ownPicture,
    { name: 'a.xls', type: '', size: 1 },
    '暂不支持此格式附件上传，请选择其他附件',
  ],
  [
    'an empty file shows no buyer',
    buyerPhoto,
    { name: 'a.jpg', type: 'image/jpeg', size: 0 },
    '图片大小为零，无法上传！',
  ],
  ['a member may have a large picture', memberPicture, { name: 'a.jpg', type: 'image/jpeg', size: 20 * MB }, undefined],
  ['a licence may be named in capitals', storePictures, { name: 'A.JPG', type: 'image/jpeg', size: 1 }, undefined],
  ['a licence is no document', storePictures, { name: 'a.pdf', type: '', size: 1 }, '上传的图片格式不正确，请重新选择'],
  [
    'a registration takes the limit itself',
    registrationPictures,
    { name: 'a', type: 'image/png', size: 10 * MB },
    undefined,
  ],
  ['but no byte more', registrationPictures, { name: 'a', type: 'image/png', size: 10 * MB + 1 }, '上传图片最大为10MB'],
  ['a recording may be attached', attachments, { name: 'a.mp4', type: 'video/mp4', size: 300 * MB }, undefined],
  ['a programme may not', attachments, { name: 'a.exe', type: '', size: 1 }, '暂不支持此格式附件上传，请选择其他附件'],
  [
    'nor may a huge recording',
    attachments,
    { name: 'a.mp4', type: '', size: 2050 * MB },
    '附件大小超过限制，请选择其他附件',
  ],
])('%s', (_, intake, file, refusal) => expect(fileRefusal(file, intake)).toBe(refusal))

// Each side is multiplied by 500, divided by the shorter one and rounded down: 4032 * 500 / 3024 =
// 666.67 gives 666.
test.each([
  [1000, 2000, [500, 1000]],
  [600, 300, [1000, 500]],
  [4032, 3024, [666, 500]],
])('a picture of %i by %i pixels is drawn with a shorter side of 500', (width, height, size) =>
  expect(scaled(width, height, 500)).toEqual(size),
)
