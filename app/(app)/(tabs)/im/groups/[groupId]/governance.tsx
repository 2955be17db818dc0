/*
 * Shows a group's governance; the operation and the review case are optional, so the page also
 * opens with just a group.
 */
import { GroupGovernanceScreen } from '@/features/groups/GroupGovernanceScreen';
import { useOptionalRouteText, useRouteText } from '@/ui/navigation/useRouteText';

export default function GroupGovernanceRoute() {
  return (
    <GroupGovernanceScreen
      groupId={useRouteText('groupId')}
      operationId={useOptionalRouteText('operationId')}
      reviewCaseId={useOptionalRouteText('reviewCaseId')}
    />
  );
}
