import { type ReactNode, useEffect, useState } from 'react';
import { createTaskRunner } from './taskRunner';
import { TaskManagerContext } from './useTaskManager';

/** Runs what screens leave to the background, also after they have closed. */
export function TaskProvider({ children }: { children: ReactNode }) {
  const [runner] = useState(createTaskRunner);
  useEffect(() => {
    // The app starts with this provider: what knows the chains loads with the first task.
    const unregister = runner.registerHandler('checkTxStatus', async ({ params }) => {
      const { followSentTx } = await import('./followSentTx');
      await followSentTx(params);
    });
    const stop = runner.start();
    return () => {
      stop();
      unregister();
    };
  }, [runner]);
  return <TaskManagerContext value={runner}>{children}</TaskManagerContext>;
}
