/** Does at once what is asked for, and what is asked for soon after when its time has come: once for all. */
export function atMostEvery(intervalMs: number, run: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isDue = false;

  function start(): void {
    isDue = false;
    timer = setTimeout(() => {
      timer = undefined;
      if (isDue) start();
    }, intervalMs);
    run();
  }

  return () => {
    if (timer === undefined) start();
    else isDue = true;
  };
}
