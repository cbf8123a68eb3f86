/** The server's names for the grades and the types of members. A page goes on without them. */
import { useEffect, useState } from 'react'
import { $list, type Request } from '../core/server'
import type { MemberGrade, MemberType } from './records'

function useList<Row>(request: Request) {
  const [rows, setRows] = useState<Row[]>([])
  useEffect(() => void $list<Row>(request).then(setRows), [])
  return rows
}

export const fetchLost = '获取数据失败！'

export const useMemberGrades = () => useList<MemberGrade>({ url: '/Api/Member/MemberGrade', lostMsg: fetchLost })
export const useMemberTypes = () => useList<MemberType>({ url: '/Api/Member/GetDepartmentTagType', showMsg: false })
