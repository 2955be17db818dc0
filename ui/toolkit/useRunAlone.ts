import { useRef, useState } from 'react';

/** Lets one piece of work run at a time: a disabled button learns too late of a second tap. */
export function useRunAlone() {
  const [isRunning, setIsRunning] = useState(false);
  const isBusy = useRef(false);

  /** While other work runs, does nothing and resolves to nothing. */
  const runAlone = <Result>(work: () => Promise<Result>): Promise<Result | undefined> => {
    if (isBusy.current) return Promise.resolve(undefined);
    isBusy.current = true;
    setIsRunning(true);
    return work().finally(() => {
      isBusy.current = false;
      setIsRunning(false);
    });
  };
  return {
    isRunning,
    /** Knows it at once, where `isRunning` waits for the next drawing. */
    isBusy: () => isBusy.current,
    runAlone,
  };
}
