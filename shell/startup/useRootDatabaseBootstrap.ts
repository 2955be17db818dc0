/*
 * Runs `prepareDatabase` after mount and again for each retry, and keeps the outcome as state: no
 * success and no error while it runs, then one of the two.
 */
import { useEffect, useState } from 'react';
import { prepareDatabase } from './prepareDatabase';

interface DatabaseBootstrap {
  success: boolean;
  error?: Error;
}

/** Prepares the database when the root mounts. */
export function useRootDatabaseBootstrap() {
  const [state, setState] = useState<DatabaseBootstrap>({ success: false });
  const [attempt, setAttempt] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt runs the preparation
  useEffect(() => {
    let isCurrent = true;
    prepareDatabase().then(
      () => isCurrent && setState({ success: true }),
      (reason: unknown) => {
        const error = reason instanceof Error ? reason : new Error('Database migration failed');
        if (isCurrent) setState({ success: false, error });
      },
    );
    // A run that was replaced, or that outlives its component, may still settle; its outcome is
    // then dropped.
    return () => {
      isCurrent = false;
    };
  }, [attempt]);

  const retry = () => {
    // Clears the old error at once; the raised `attempt` then makes the effect start another run.
    setState({ success: false });
    setAttempt((count) => count + 1);
  };
  return { ...state, retry };
}
