import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface NativeImLiveRoomScreenProps {
  roomId: string;
}

export function NativeImLiveRoomScreen(_props: NativeImLiveRoomScreenProps) {
  return <ScreenNotThereYet />;
}
