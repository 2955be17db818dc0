/*
 * Lists the topics of the group named in the path.
 */
import { GroupTopicsScreen } from '@/features/groups/GroupTopicsScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupTopicsRoute() {
  return <GroupTopicsScreen groupId={useRouteText('groupId')} />;
}
