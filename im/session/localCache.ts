import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import type { NativeImMessageMap } from '../model/messageBudget';
import { isImCacheDamage } from '../storage/snapshot/cacheDamage';
import { nativeImCacheKey } from '../storage/snapshot/cacheKeys';
import { pendingMessagesInNativeImWindow } from '../storage/snapshot/pendingMessages';
import type { ImAccountScope, NativeImCacheSnapshot } from '../storage/snapshot/types';
import type { SnapshotCache } from '../storage/snapshotCache';

/** What the messaging store holds, its own objects. */
export type NativeImStoreValues = Pick<
  NativeImCacheSnapshot,
  'conversations' | 'messages' | 'groups' | 'privateConversations' | 'profiles'
>;

const SAVE_DELAY_MS = 1500;

/** Saves the messaging store after its changes, many of them at once. */
export function createLocalCache({ save, retry }: Pick<SnapshotCache, 'save' | 'retry'>) {
  let pendingSave: (() => void) | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let savedOutbox: NativeImMessageMap | undefined;

  function flush(): void {
    clearTimeout(timer);
    timer = undefined;
    const saveNow = pendingSave;
    pendingSave = undefined;
    saveNow?.();
  }

  return {
    /** Only for a store that holds what was stored of the account: the rest would be lost. */
    update(scope: ImAccountScope, values: NativeImStoreValues): void {
      const snapshot: NativeImCacheSnapshot = {
        version: 1,
        scope: nativeImCacheKey(scope),
        updatedAt: clock.now(),
        ...values,
      };
      pendingSave = () => void save(scope, snapshot);
      const isUrgent =
        hasOutboxChanged(savedOutbox, values.messages) || appState.current() !== 'active';
      savedOutbox = values.messages;
      if (isUrgent) flush();
      else timer ??= setTimeout(flush, SAVE_DELAY_MS);
    },

    /** Until the returned function is called, leaving the app saves at once, and failed saves run again. */
    watch(scope: ImAccountScope): () => void {
      const unsubscribe = appState.subscribe((status) => {
        if (status !== 'active') flush();
        retry(scope);
      });
      return () => {
        unsubscribe();
        flush();
        savedOutbox = undefined;
      };
    },
  };
}

/** Whether a message started or stopped waiting to be sent, or waits in another form. */
function hasOutboxChanged(
  previous: NativeImMessageMap | undefined,
  current: NativeImMessageMap,
): boolean {
  const keys = new Set([...(previous?.keys() ?? []), ...current.keys()]);
  return [...keys].some((key) => {
    if (previous?.get(key) === current.get(key)) return false;
    const before = pendingMessagesInNativeImWindow(previous?.get(key));
    const after = pendingMessagesInNativeImWindow(current.get(key));
    return before.length !== after.length || before.some((message, i) => message !== after[i]);
  });
}

/** What is stored of the account. After damage that is what can still be read; a store that fails is an error. */
export async function readLocalCache(
  { read, repair }: Pick<SnapshotCache, 'read' | 'repair'>,
  scope: ImAccountScope,
): Promise<NativeImCacheSnapshot | null> {
  try {
    return await read(scope);
  } catch (error) {
    captureError(error, { operation: 'native_im_cache_hydration' });
    if (!isImCacheDamage(error)) throw error;
    return repair(scope);
  }
}
