/*
 * Opens the channel form with a communityId instead, as there is no channel yet.
 */
import { CommunityChannelFormScreen } from '@/features/communities/CommunityChannelFormScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function NewChannelRoute() {
  return <CommunityChannelFormScreen communityId={useRouteText('communityId')} />;
}
