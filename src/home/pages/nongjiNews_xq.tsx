/*
 * Shows an article opened from the list in nongjiNews.
 */
import { ArticleReading } from '../information/ArticleReading'

export default () => <ArticleReading title="农技新闻详情" />
