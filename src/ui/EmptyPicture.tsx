import { Empty } from 'antd-mobile'

/** Stands in place of a list without rows. */
export const EmptyPicture = ({ text = '暂无数据' }) => <Empty style={{ padding: '64px 0' }} description={text} />
