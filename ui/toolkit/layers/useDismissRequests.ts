import { useEffect, useEffectEvent } from 'react';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';

/** While active, the system's back request goes to the listener and nowhere else. */
export function useDismissRequests(isActive: boolean, listener: () => void): void {
  const onRequest = useEffectEvent(listener);
  useEffect(() => {
    if (!isActive) return;
    return subscribeBackKey(() => {
      onRequest();
      return true;
    });
  }, [isActive]);
}
