import { useEffectEvent } from 'react';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';

/**
 * Takes the phone's back key for the room. It stands before whatever in the room takes the key for itself:
 * each return to the screen makes all listeners anew, in their order, and the last one counts.
 */
export function RoomBackKey({ onBack }: { onBack: () => void }) {
  const onBackKey = useEffectEvent(() => {
    onBack();
    return true;
  });
  useFocusedEffect(() => subscribeBackKey(() => onBackKey()), 'live-room');
  return null;
}
