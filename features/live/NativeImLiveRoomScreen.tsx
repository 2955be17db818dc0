/*
 * Loads one room by its id behind the messaging gate and shows either the room or the state of its
 * loading.
 */
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { NativeImLiveRoomState } from './media/NativeImLiveRoomState';
import { useNativeImLiveRoom } from './media/useNativeImLiveRoom';
import { LiveRoom } from './room/LiveRoom';

interface NativeImLiveRoomScreenProps {
  roomId: string;
}

/** One live room: on air as its host, or among its audience. */
export function NativeImLiveRoomScreen({ roomId }: NativeImLiveRoomScreenProps) {
  // The key makes another id a new Room, so no state of the former room is carried over.
  return (
    <MessagingGate>
      <Room key={roomId} roomId={roomId} />
    </MessagingGate>
  );
}

/**
 * Apart from its parent so that the hook runs only where the gate renders its children.
 */
function Room({ roomId }: NativeImLiveRoomScreenProps) {
  const { room, loading, unavailable, refresh, retry } = useNativeImLiveRoom(roomId);
  return room ? (
    <LiveRoom room={room} refresh={refresh} />
  ) : (
    <NativeImLiveRoomState
      loading={loading}
      unavailable={unavailable}
      onRetry={() => void retry()}
    />
  );
}
