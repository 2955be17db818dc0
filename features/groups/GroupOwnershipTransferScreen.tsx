import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface GroupOwnershipTransferScreenProps {
  groupId: string;
}

export function GroupOwnershipTransferScreen(_props: GroupOwnershipTransferScreenProps) {
  return <ScreenNotThereYet />;
}
