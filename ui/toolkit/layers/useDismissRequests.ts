import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/** While active, the system's back request goes to the listener and nowhere else. */
export function useDismissRequests(isActive: boolean, listener: () => void): void {
  const onRequest = useEffectEvent(listener);
  useEffect(() => {
    if (!isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      onRequest();
      return true;
    });
    return () => subscription.remove();
  }, [isActive]);
}
