/*
 * Lists articles under parent code 02, which also selects their categories.
 */
import { Articles } from '../information/Articles'

export default () => (
  <Articles
    title="农技新闻"
    parentCode="02"
    categoriesFrom={{ url: '/Api/Category/GetList', data: { parentCode: '02' } }}
    readingPage="nongjiNews_xq"
  />
)
