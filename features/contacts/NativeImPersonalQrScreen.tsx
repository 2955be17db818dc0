import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

export function NativeImPersonalQrScreen(_props: { useStackHeader?: boolean }) {
  return <ScreenNotThereYet />;
}
