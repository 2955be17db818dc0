import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface CommunityArticleScreenProps {
  articleId: string;
}

export function CommunityArticleScreen(_props: CommunityArticleScreenProps) {
  return <ScreenNotThereYet />;
}
