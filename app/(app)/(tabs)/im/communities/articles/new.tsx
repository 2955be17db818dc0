/*
 * Opens the same editor with a channelId and no articleId, for a new article.
 */
import { CommunityArticleEditorScreen } from '@/features/communities/CommunityArticleEditorScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function NewArticleRoute() {
  return <CommunityArticleEditorScreen channelId={useRouteText('channelId')} />;
}
