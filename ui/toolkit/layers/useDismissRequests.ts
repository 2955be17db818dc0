import { useEffect, useEffectEvent } from 'react';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import type { BackKeyPlace } from '@/platform/back-key/types';

/** While active, the system's back request goes to the listener and nowhere behind it. */
export function useDismissRequests(
  isActive: boolean,
  listener: () => void,
  place?: BackKeyPlace,
): void {
  const onRequest = useEffectEvent(listener);
  useEffect(() => {
    if (!isActive) return;
    return subscribeBackKey(() => {
      onRequest();
      return true;
    }, place);
  }, [isActive, place]);
}
