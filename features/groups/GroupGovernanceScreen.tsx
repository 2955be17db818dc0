import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface GroupGovernanceScreenProps {
  groupId: string;
  operationId?: string;
  reviewCaseId?: string;
}

export function GroupGovernanceScreen(_props: GroupGovernanceScreenProps) {
  return <ScreenNotThereYet />;
}
