/*
 * Opens the article editor on an existing article, named by articleId rather than a channel.
 */
import { CommunityArticleEditorScreen } from '@/features/communities/CommunityArticleEditorScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function ArticleEditorRoute() {
  return <CommunityArticleEditorScreen articleId={useRouteText('articleId')} />;
}
