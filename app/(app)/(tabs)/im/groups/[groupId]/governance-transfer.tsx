/*
 * Shows the screen for handing over ownership of the group that the route names.
 */
import { GroupOwnershipTransferScreen } from '@/features/groups/GroupOwnershipTransferScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupOwnershipTransferRoute() {
  return <GroupOwnershipTransferScreen groupId={useRouteText('groupId')} />;
}
