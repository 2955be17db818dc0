import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface CommunityChannelScreenProps {
  channelId: string;
}

export function CommunityChannelScreen(_props: CommunityChannelScreenProps) {
  return <ScreenNotThereYet />;
}
