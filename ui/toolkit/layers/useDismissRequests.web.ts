import { useEffect, useEffectEvent } from 'react';

/** A browser has no back button of its own for this: the escape key stands for it. */
export function useDismissRequests(isActive: boolean, listener: () => void): void {
  const onRequest = useEffectEvent(listener);
  useEffect(() => {
    if (!isActive) return;
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key === 'Escape') onRequest();
    };
    document.addEventListener('keydown', onKeyDown);
    return () => document.removeEventListener('keydown', onKeyDown);
  }, [isActive]);
}
