/*
 * Hands the room id from the path to the live room screen.
 */
import { NativeImLiveRoomScreen } from '@/features/live/NativeImLiveRoomScreen';
import { useRouteText } from '@/ui/navigation/useRouteText';

export default function LiveRoomRoute() {
  return <NativeImLiveRoomScreen roomId={useRouteText('roomId')} />;
}
