import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImPrivateRequestsScreenProps {
  /** Whose request is shown first. */
  userId?: string;
}

export function NativeImPrivateRequestsScreen(_props: NativeImPrivateRequestsScreenProps) {
  return <ScreenNotThereYet />;
}
