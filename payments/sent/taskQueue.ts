import type { TaskPriority, TaskRecord } from './taskRecord';

/** In the order in which they were queued. They live as long as the process. */
const tasks = new Map<string, TaskRecord>();

export function addTask(task: TaskRecord): void {
  tasks.set(task.id, task);
}

export function queryById(id: string): TaskRecord | undefined {
  return tasks.get(id);
}

export function findPendingTask(priority: TaskPriority): TaskRecord | undefined {
  for (const task of tasks.values()) {
    if (task.priority === priority && task.status === 'pending') return task;
  }
  return undefined;
}

export function updateTask(
  task: TaskRecord,
  changes: Pick<TaskRecord, 'status' | 'errorMessage'>,
): void {
  tasks.set(task.id, { ...task, ...changes });
}

export function removeTask(id: string): void {
  tasks.delete(id);
}
