/*
 * Lists articles under parent code 01, with categories from GetCategory.
 */
import { Articles } from '../information/Articles'

export default () => (
  <Articles
    title="农技知识"
    parentCode="01"
    categoriesFrom={{ url: '/Api/Category/GetCategory' }}
    readingPage="nongjizhishi_xq"
  />
)
