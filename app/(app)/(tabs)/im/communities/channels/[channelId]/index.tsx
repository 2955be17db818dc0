/*
 * Shows a channel's own page, found by the channelId in the route.
 */
import { CommunityChannelScreen } from '@/features/communities/CommunityChannelScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function ChannelRoute() {
  return <CommunityChannelScreen channelId={useRouteText('channelId')} />;
}
