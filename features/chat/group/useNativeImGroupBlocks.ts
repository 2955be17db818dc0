import { useEffect, useEffectEvent } from 'react';
import { captureError } from '@/api/log/captureError';
import { listImPrivateBlocks } from '@/im/requests/privateBlocks';
import { subscribePrivateCacheChanges } from '@/im/session/caches/privateCaches';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedState } from '@/im/session/useScopedState';

const NOBODY: ReadonlySet<string> = new Set();
const MAX_RUNS = 3;

/** Whom the user has blocked, for a group in which they meet them again. An empty id is no group. */
export function useNativeImGroupBlocks(groupId: string): ReadonlySet<string> {
  const userId = useNativeImSelector((state) => state.payload?.userId ?? '');
  const isCurrent = useNativeImOperationScope(`group-blocks:${groupId}`);
  const owner = `${useNativeImAccountKey()}:${groupId}`;
  const [blocked, setBlocked] = useScopedState(owner, NOBODY);

  async function load(runsLeft = MAX_RUNS): Promise<void> {
    if (!groupId || !isCurrent()) return;
    try {
      const users = await listImPrivateBlocks(userId);
      if (isCurrent()) setBlocked(users);
    } catch (error) {
      // Each new connection reads the list anew, and what was under way counts for nothing.
      if (isOvertaken(error) && runsLeft > 1) return load(runsLeft - 1);
      captureError(error, { operation: 'native_im_group_blocks' });
    }
  }

  const isFocused = useNativeImSceneFocus();
  const reload = useEffectEvent(() => void load());
  // biome-ignore lint/correctness/useExhaustiveDependencies: a renewed session starts with nobody.
  useEffect(() => {
    if (isFocused) reload();
  }, [isFocused, owner]);
  useEffect(() => subscribePrivateCacheChanges(reload), []);
  return blocked;
}

const isOvertaken = (error: unknown) =>
  error instanceof Error && error.message === 'IM_PRIVATE_BLOCKS_STALE';
