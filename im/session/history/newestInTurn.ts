/**
 * Runs one piece of work at a time for each key. Of those that wait only the newest runs: the others
 * give true, as it does what they would have done.
 */
export function createNewestInTurn(): (
  key: string,
  work: () => Promise<boolean>,
) => Promise<boolean> {
  const running = new Map<string, Promise<unknown>>();
  const newest = new Map<string, () => Promise<boolean>>();

  return async (key, work) => {
    newest.set(key, work);
    while (running.has(key)) await running.get(key)?.catch(() => undefined);
    if (newest.get(key) !== work) return true;
    newest.delete(key);
    const run = work();
    running.set(key, run);
    try {
      return await run;
    } finally {
      running.delete(key);
    }
  };
}
