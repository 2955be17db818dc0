import '@/ui/i18n/messages/communityErrors';
import { useEffect, useEffectEvent } from 'react';
import { useLatest } from '../useLatest';
import { useScopedState } from '../useScopedState';
import type { CommunityOperation } from './communityTask';
import { type CommunityTaskHolder, useCommunityTask } from './useCommunityTask';

export interface CommunityResource<T> extends CommunityTaskHolder {
  /** Null until it is read, and while the screen is covered. */
  readonly value: T | null;
  readonly setValue: (value: T | null | ((held: T | null) => T | null)) => void;
  readonly refresh: () => Promise<void>;
}

/**
 * Reads one value each time the screen comes to the front. `target` names it, with all that tells it from
 * others: another target is read anew.
 */
export function useCommunityResource<T>(
  target: string,
  loader: CommunityOperation<T>,
  enabled = true,
): CommunityResource<T> {
  const task = useCommunityTask(target, enabled);
  const { owner, run, isCurrent, error } = task;
  const [value, store] = useScopedState<T | null>(owner, null);
  const load = useLatest(loader);

  const setValue: CommunityResource<T>['setValue'] = (next) => {
    if (isCurrent()) store(next);
  };
  const refresh = async () => {
    const next = await run(load);
    if (next !== undefined) setValue(next);
  };
  const start = useEffectEvent(refresh);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another owner reads anew
  useEffect(() => void start(), [owner]);

  const isRefused = error === 'community.unavailable';
  if (isRefused && value !== null) store(null);
  return { ...task, value: isRefused ? null : value, setValue, refresh };
}
