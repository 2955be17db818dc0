import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

export function NativeImIdentityWalletsScreen(_props: { useStackHeader?: boolean }) {
  return <ScreenNotThereYet />;
}
