import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface CommunityThreadEditorScreenProps {
  threadId: string;
}

export function CommunityThreadEditorScreen(_props: CommunityThreadEditorScreenProps) {
  return <ScreenNotThereYet />;
}
