import { useEffect, useState } from 'react';

const DOUBLE_TAP_MS = 400;

/** True while the second tap of a double tap may still come: it isn't meant for what has just opened. */
export function useDoubleTapPause(): boolean {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return !isOver;
}
