import { useEffect, useState } from 'react';

/** Turns a step of the start that never ends into a failure. Only `retryWaiting` forgets it. */
export function useStartupDeadline(done: boolean, timeout: number) {
  const [timedOut, setTimedOut] = useState(false);
  const [attempt, setAttempt] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt waits the full time
  useEffect(() => {
    if (done) return;
    const timer = setTimeout(() => setTimedOut(true), timeout);
    return () => clearTimeout(timer);
  }, [done, timeout, attempt]);

  const retryWaiting = () => {
    setTimedOut(false);
    setAttempt((count) => count + 1);
  };
  return { timedOut, retryWaiting };
}
