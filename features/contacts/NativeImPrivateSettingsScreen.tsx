import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImPrivateSettingsScreenProps {
  userId: string;
}

export function NativeImPrivateSettingsScreen(_props: NativeImPrivateSettingsScreenProps) {
  return <ScreenNotThereYet />;
}
