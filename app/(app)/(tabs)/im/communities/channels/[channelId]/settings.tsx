/*
 * Opens the channel form with a channelId, so for a channel that exists.
 */
import { CommunityChannelFormScreen } from '@/features/communities/CommunityChannelFormScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function ChannelSettingsRoute() {
  return <CommunityChannelFormScreen channelId={useRouteText('channelId')} />;
}
