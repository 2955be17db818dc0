import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImQrUserScreenProps {
  uid: string;
}

export function NativeImQrUserScreen(_props: NativeImQrUserScreenProps) {
  return <ScreenNotThereYet />;
}
