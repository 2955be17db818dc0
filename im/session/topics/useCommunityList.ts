import '@/ui/i18n/messages/communityErrors';
import { useEffect, useEffectEvent } from 'react';
import { joinPages } from '@/im/model/topics/joinPages';
import { useLatest } from '../useLatest';
import { useScopedState } from '../useScopedState';
import { type CommunityTaskHolder, useCommunityTask } from './useCommunityTask';

export interface CommunityListPage<T> {
  readonly items: readonly T[];
  readonly nextCursor?: string;
}

export interface CommunityList<T> extends CommunityTaskHolder {
  readonly items: readonly T[];
  readonly loaded: boolean;
  readonly hasMore: boolean;
  /** It holds as many as it may. */
  readonly capped: boolean;
  readonly limit: number;
  /** Begins anew with the first page. */
  readonly refresh: () => Promise<void>;
  readonly more: () => Promise<void>;
}

interface Held<T> {
  readonly items: readonly T[];
  readonly cursor?: string;
  readonly loaded: boolean;
}

const MAX_ENTRIES = 300;
const NOTHING: Held<never> = { items: [], loaded: false };

/**
 * A list that is read page by page, from the first one each time the screen comes to the front. `target` names
 * it, with its filters: another target is read anew.
 */
export function useCommunityList<T>(
  target: string,
  loader: (signal: AbortSignal, cursor?: string) => Promise<CommunityListPage<T>>,
  keyOf: (entry: T) => string,
  limit = MAX_ENTRIES,
): CommunityList<T> {
  const bound = Math.min(MAX_ENTRIES, Math.max(1, limit));
  const task = useCommunityTask(target);
  const { owner, run, error } = task;
  const [held, store] = useScopedState<Held<T>>(owner, NOTHING);
  const load = useLatest(loader);

  const refresh = async () => {
    const page = await run((signal) => load(signal));
    if (!page) return;
    const items = page.items.slice(0, bound);
    store({ items, cursor: page.nextCursor || undefined, loaded: true });
  };
  const more = async () => {
    const { cursor } = held;
    const page = cursor && (await run((signal) => load(signal, cursor)));
    if (!page) return;
    store(({ items }) => ({
      items: joinPages(items, page.items, keyOf).slice(-bound),
      cursor: page.nextCursor || undefined,
      loaded: true,
    }));
  };
  const start = useEffectEvent(refresh);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another owner or bound reads anew
  useEffect(() => void start(), [owner, bound]);

  const isRefused = error === 'community.unavailable';
  if (isRefused && held !== NOTHING) store(NOTHING);
  const { items, cursor, loaded } = isRefused ? NOTHING : held;
  return {
    ...task,
    items,
    loaded,
    hasMore: cursor !== undefined,
    capped: items.length >= bound,
    limit: bound,
    refresh,
    more,
  };
}
