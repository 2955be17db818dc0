export interface Coalesced {
  /** Resolves when the work is done that this call asked for, or was dropped. */
  readonly run: () => Promise<void>;
  readonly drop: () => void;
}

/** Does the work once for all calls that follow each other within the delay. It must not fail. */
export function coalesce(work: () => Promise<void>, delayMs: number): Coalesced {
  let callers: (() => void)[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Gives the function that tells them. */
  function takeCallers(): () => void {
    const taken = callers;
    callers = [];
    return () => {
      for (const resolve of taken) resolve();
    };
  }

  return {
    run: () =>
      new Promise((resolve) => {
        callers.push(resolve);
        clearTimeout(timer);
        timer = setTimeout(() => {
          const release = takeCallers();
          void work().then(release);
        }, delayMs);
      }),
    drop: () => {
      clearTimeout(timer);
      takeCallers()();
    },
  };
}
