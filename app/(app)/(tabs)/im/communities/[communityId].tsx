/*
 * Shows the directory of the community that the communityId in the route names.
 */
import { CommunityDirectoryScreen } from '@/features/communities/CommunityDirectoryScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function CommunityRoute() {
  return <CommunityDirectoryScreen communityId={useRouteText('communityId')} />;
}
