/*
 * Shows the chat of a channel, passing on the channelId from the route.
 */
import { CommunityChannelChatScreen } from '@/features/communities/CommunityChannelChatScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function ChannelChatRoute() {
  return <CommunityChannelChatScreen channelId={useRouteText('channelId')} />;
}
