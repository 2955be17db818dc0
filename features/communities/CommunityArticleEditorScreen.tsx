import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface CommunityArticleEditorScreenProps {
  /** Where a new article belongs. */
  channelId?: string;
  /** The article to be changed. */
  articleId?: string;
}

export function CommunityArticleEditorScreen(_props: CommunityArticleEditorScreenProps) {
  return <ScreenNotThereYet />;
}
