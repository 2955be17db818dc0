import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImSearchScreenProps {
  mode: 'all' | 'friends' | 'groups';
}

export function NativeImSearchScreen(_props: NativeImSearchScreenProps) {
  return <ScreenNotThereYet />;
}
