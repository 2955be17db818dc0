import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface CommunityThreadScreenProps {
  threadId: string;
}

export function CommunityThreadScreen(_props: CommunityThreadScreenProps) {
  return <ScreenNotThereYet />;
}
