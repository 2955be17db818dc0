/*
 * Takes tasks from the queue module and passes them to the handler registered for their method, in
 * short batches with pauses between them. A batch can start when a task is enqueued, when the
 * runner starts, when the app becomes active or when a pause ends; these paths meet in one
 * function that lets a single batch per priority through. The outcome is written back to the
 * queue: success removes the task, failure marks and reports it. Handlers have to be registered
 * before a task's turn comes, since a task that meets none is marked as failed.
 */
import { captureError } from '@/api/log/captureError';
import { devError, devWarn } from '@/api/log/developmentLog';
import { annotateErrorStep, buildWalletErrorMeta } from '@/api/log/errorMeta';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { newId } from '@/wallet/db/newId';
import { addTask, findPendingTask, removeTask, updateTask } from './taskQueue';
import type { TaskMethod, TaskPriority, TaskRecord } from './taskRecord';
import type { TaskHandler, TaskManager } from './useTaskManager';

interface Pace {
  /** How long the rest waits after a batch. */
  pauseMs: number;
  batchSize: number;
}

const PACES: Readonly<Record<TaskPriority, Pace>> = {
  high: { pauseMs: 500, batchSize: 5 },
  medium: { pauseMs: 2000, batchSize: 3 },
  low: { pauseMs: 5000, batchSize: 2 },
};

const PRIORITIES: readonly TaskPriority[] = ['high', 'medium', 'low'];

export interface TaskRunner extends TaskManager {
  /** Runs tasks while the app is in the foreground, until the function that this gives is called. */
  start: () => () => void;
}

/** Runs the tasks of one priority one after another; the priorities don't wait for each other. */
export function createTaskRunner(): TaskRunner {
  // Handlers of different methods share this map, so their parameter types are dropped; looking
  // one up by the task's own method makes the cast back fit.
  const handlers = new Map<TaskMethod, TaskHandler<never>>();
  const running = new Set<TaskPriority>();
  const pauses = new Map<TaskPriority, ReturnType<typeof setTimeout>>();
  let started = false;

  async function runBatch(priority: TaskPriority): Promise<void> {
    // A new task during a pause cuts the pause short; clearing the old timer keeps it from
    // starting a further batch later.
    clearTimeout(pauses.get(priority));
    // A call that is turned away loses nothing: a running batch looks for pending tasks again
    // before it ends, and a start or a return to the foreground runs all priorities.
    if (!started || running.has(priority) || appState.current() !== 'active') return;
    const { batchSize, pauseMs } = PACES[priority];
    running.add(priority);
    try {
      for (let count = 0; count < batchSize; count += 1) {
        const task = findPendingTask(priority);
        if (!task || !(await runTask(task))) break;
      }
    } catch (error) {
      devError(`[TaskProvider] Task loop error (${priority} priority):`, error);
    }
    // No await stands between this and the check below, so no task can arrive unseen in between.
    running.delete(priority);
    // No timer while nothing waits: an idle app must let the phone sleep.
    if (findPendingTask(priority)) pauses.set(priority, setTimeout(runBatch, pauseMs, priority));
  }

  /** False when nothing could be run. */
  async function runTask(task: TaskRecord): Promise<boolean> {
    const handler = handlers.get(task.method) as TaskHandler<TaskMethod> | undefined;
    if (!handler) {
      devWarn(`[TaskProvider] Missing handler for method "${task.method}"`);
      const errorMessage = `No handler registered for method ${task.method}`;
      updateTask(task, { status: 'failed', errorMessage });
      // Ends the batch, so the others of this priority wait for the pause.
      return false;
    }
    updateTask(task, { status: 'in-progress' });
    try {
      await handler(task);
      removeTask(task.id);
    } catch (thrown) {
      const error = thrown instanceof Error ? thrown : new Error(JSON.stringify(thrown));
      updateTask(task, { status: 'failed', errorMessage: error.message });
      devError(`[TaskProvider] Task ${task.id} failed:`, error);
      reportTaskFailure(task, error);
    }
    // True after a failure too, so one broken task doesn't hold up the rest of its batch.
    return true;
  }

  function runAll(): void {
    for (const priority of PRIORITIES) void runBatch(priority);
  }

  return {
    enqueueTask: (method, params, priority = 'medium') => {
      const id = `${priority}-${newId()}`;
      addTask({ id, method, params, priority, enqueueAt: clock.now(), status: 'pending' });
      void runBatch(priority);
      return id;
    },
    registerHandler: (method, handler) => {
      handlers.set(method, handler as TaskHandler<never>);
      return () => handlers.delete(method);
    },
    unregisterHandler: (method) => {
      handlers.delete(method);
    },
    start: () => {
      started = true;
      const unsubscribe = appState.subscribe((status) => {
        if (status === 'active') runAll();
      });
      runAll();
      return () => {
        started = false;
        unsubscribe();
        // A batch still under way may set a timer after this; that one finds `started` false and
        // does nothing.
        for (const pause of pauses.values()) clearTimeout(pause);
      };
    },
  };
}

function reportTaskFailure({ method, params }: TaskRecord, error: Error): void {
  annotateErrorStep(error, method === 'checkTxStatus' ? 'check_tx_status' : 'task_execute');
  const { txHash, network, securityRequestId } = params;
  const meta = { module: 'task', action: method, txHash, network, securityRequestId };
  captureError(error, buildWalletErrorMeta(error, meta));
}
