import { useSyncExternalStore } from 'react';
import { isNativeLiveOnAir, subscribeNativeLiveOnAir } from './media/liveOnAir';

/** People in a live room hear or see this device, or will again once its connection is back. */
export function useIsOnAir(): boolean {
  return useSyncExternalStore(subscribeNativeLiveOnAir, isNativeLiveOnAir);
}
