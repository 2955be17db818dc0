import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface CommunityThreadCreateScreenProps {
  channelId: string;
}

export function CommunityThreadCreateScreen(_props: CommunityThreadCreateScreenProps) {
  return <ScreenNotThereYet />;
}
