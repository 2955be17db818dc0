/*
 * Opens the screen that creates a thread, given the channelId from the route.
 */
import { CommunityThreadCreateScreen } from '@/features/communities/CommunityThreadCreateScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function NewThreadRoute() {
  return <CommunityThreadCreateScreen channelId={useRouteText('channelId')} />;
}
