import { createContext, useContext } from 'react';
import type { TaskMethod, TaskPayloads, TaskPriority, TaskRecord } from './taskRecord';

/** Succeeds by resolving, fails by rejecting. */
export type TaskHandler<Method extends TaskMethod> = (task: TaskRecord<Method>) => Promise<void>;

export interface TaskManager {
  /** Leaves work to the background and gives the task's id. "medium" where no priority is given. */
  enqueueTask: <Method extends TaskMethod>(
    method: Method,
    params: TaskPayloads[Method],
    priority?: TaskPriority,
  ) => string;
  /** Takes the place of an earlier handler. Gives a function that removes the method's handler. */
  registerHandler: <Method extends TaskMethod>(
    method: Method,
    handler: TaskHandler<Method>,
  ) => () => void;
  unregisterHandler: (method: TaskMethod) => void;
}

export const TaskManagerContext = createContext<TaskManager | null>(null);

export function useTaskManager(): TaskManager {
  const manager = useContext(TaskManagerContext);
  if (!manager) throw new Error('useTaskManager must be used within a TaskProvider');
  return manager;
}
