import { useEffect, useRef, useState } from 'react';
import { trueAppState } from '@/platform/app-state/appState';
import { SENSITIVE_REVEAL_TIMEOUT_MS } from './secretDisplay';

/**
 * Whether a secret on screen is readable. It masks itself after a while, and as soon as the app
 * leaves the foreground.
 */
export function useSensitiveRevealSession(timeoutMs = SENSITIVE_REVEAL_TIMEOUT_MS) {
  const [isRevealed, setIsRevealed] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const remask = () => {
    clearTimeout(timer.current);
    setIsRevealed(false);
  };
  const reveal = () => {
    clearTimeout(timer.current);
    setIsRevealed(true);
    timer.current = setTimeout(() => setIsRevealed(false), timeoutMs);
  };

  useEffect(() => {
    const unsubscribe = trueAppState.subscribe((status) => {
      if (status === 'active') return;
      clearTimeout(timer.current);
      setIsRevealed(false);
    });
    return () => {
      unsubscribe();
      clearTimeout(timer.current);
    };
  }, []);
  return { isRevealed, reveal, remask };
}
