/** At most one run at a time, and none after a success; a failed run can be started again. */
export function createMigrationRunner(run: () => void | Promise<void>): () => Promise<void> {
  let isDone = false;
  let pending: Promise<void> | null = null;
  return () => {
    if (isDone) return Promise.resolve();
    pending ??= Promise.resolve()
      .then(run)
      .then(() => {
        isDone = true;
      })
      .finally(() => {
        pending = null;
      });
    return pending;
  };
}
