/*
 * Shows one article, which the screen gets by its id alone.
 */
import { CommunityArticleScreen } from '@/features/communities/CommunityArticleScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function ArticleRoute() {
  return <CommunityArticleScreen articleId={useRouteText('articleId')} />;
}
