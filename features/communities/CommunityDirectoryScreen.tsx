import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface CommunityDirectoryScreenProps {
  communityId: string;
}

export function CommunityDirectoryScreen(_props: CommunityDirectoryScreenProps) {
  return <ScreenNotThereYet />;
}
