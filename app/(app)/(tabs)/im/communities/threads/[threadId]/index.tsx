/*
 * Shows one thread, which the screen gets by its id alone.
 */
import { CommunityThreadScreen } from '@/features/communities/CommunityThreadScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function ThreadRoute() {
  return <CommunityThreadScreen threadId={useRouteText('threadId')} />;
}
