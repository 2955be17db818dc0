/*
 * Opens a group's details, keyed by account and group together, so that switching either one
 * mounts a fresh screen without the previous state.
 */
import { NativeImGroupDetailsScreen } from '@/features/groups/NativeImGroupDetailsScreen';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupSettingsRoute() {
  const groupId = useRouteText('groupId');
  const accountKey = useNativeImAccountKey();
  return <NativeImGroupDetailsScreen key={`${accountKey}:${groupId}`} groupId={groupId} />;
}
