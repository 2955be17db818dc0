import { useInsertionEffect, useSyncExternalStore } from 'react';
import { useNativeImSceneFocus } from '../sceneFocus';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { useScopedObject } from '../useScopedObject';
import { type CommunityTask, createCommunityTask } from './communityTask';

/** Whom a holder works for: another one each time the user, the target or the focus changes. */
export type CommunityTaskOwner = Pick<CommunityTask, 'isCurrent'>;

export interface CommunityTaskHolder extends Pick<CommunityTask, 'run' | 'setError' | 'isCurrent'> {
  readonly owner: CommunityTaskOwner;
  readonly busy: boolean;
  readonly error: ReturnType<CommunityTask['getState']>['error'];
}

/**
 * Runs the service's calls of one screen, one at a time. What still runs when the screen is covered, or shows
 * another target, is dropped without a trace. Never inside a sheet, which can't tell whether its screen is in
 * front: in the component that opens it.
 */
export function useCommunityTask(target: string, enabled = true): CommunityTaskHolder {
  const isScopeCurrent = useNativeImOperationScope(`community:${target}`);
  const isFocused = useNativeImSceneFocus();
  const isActive = isFocused && enabled;
  const task = useScopedObject([isScopeCurrent, isActive], () =>
    createCommunityTask(() => isActive && isScopeCurrent()),
  );
  // Before any other effect, which may begin work.
  useInsertionEffect(() => task.open(), [task]);
  const { busy, error } = useSyncExternalStore(task.subscribe, task.getState);
  const { run, setError, isCurrent } = task;
  return { owner: task, run, setError, isCurrent, busy, error };
}
