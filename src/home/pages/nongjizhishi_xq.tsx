/*
 * Shows the shared article reader under a title of its own.
 */
import { ArticleReading } from '../information/ArticleReading'

export default () => <ArticleReading title="农技知识详情" />
