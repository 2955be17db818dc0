import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImProfileEditScreenProps {
  /** Opened by the row that shows the user's own QR code. */
  qrRoute?: string;
  useStackHeader?: boolean;
}

export function NativeImProfileEditScreen(_props: NativeImProfileEditScreenProps) {
  return <ScreenNotThereYet />;
}
