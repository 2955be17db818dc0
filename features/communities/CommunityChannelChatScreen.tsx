import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface CommunityChannelChatScreenProps {
  channelId: string;
}

export function CommunityChannelChatScreen(_props: CommunityChannelChatScreenProps) {
  return <ScreenNotThereYet />;
}
