/*
 * Opens the join screen for a group, remounted by its key when either the account or the group id
 * changes.
 */
import { NativeImGroupJoinScreen } from '@/features/groups/NativeImGroupJoinScreen';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupJoinRoute() {
  const groupId = useRouteText('groupId');
  const accountKey = useNativeImAccountKey();
  return <NativeImGroupJoinScreen key={`${accountKey}:${groupId}`} groupId={groupId} />;
}
