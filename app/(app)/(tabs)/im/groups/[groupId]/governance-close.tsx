/*
 * Shows the screen for closing the group that the route names.
 */
import { GroupClosureScreen } from '@/features/groups/GroupClosureScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupClosureRoute() {
  return <GroupClosureScreen groupId={useRouteText('groupId')} />;
}
