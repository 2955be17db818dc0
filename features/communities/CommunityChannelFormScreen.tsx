import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface CommunityChannelFormScreenProps {
  /** Where a new channel belongs. */
  communityId?: string;
  /** The channel to be changed. */
  channelId?: string;
}

export function CommunityChannelFormScreen(_props: CommunityChannelFormScreenProps) {
  return <ScreenNotThereYet />;
}
