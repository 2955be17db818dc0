import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImSocialProgressScreenProps {
  /** Shows the avatar frames alone. */
  framesOnly?: boolean;
}

export function NativeImSocialProgressScreen(_props: NativeImSocialProgressScreenProps) {
  return <ScreenNotThereYet />;
}
