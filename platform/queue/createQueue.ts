export type Queue = <T>(work: () => Promise<T>) => Promise<T>;

/** Runs one piece of work after the other, whatever becomes of the earlier ones. */
export function createQueue(): Queue {
  let last: Promise<unknown> = Promise.resolve();
  return (work) => {
    const next = last.then(work);
    last = next.catch(() => undefined);
    return next;
  };
}
