import { useEffect, useEffectEvent } from 'react';
import { captureError } from '@/api/log/captureError';
import { listImPrivateBlocks } from '@/im/requests/privateBlocks';
import { subscribePrivateCacheChanges } from '@/im/session/caches/privateCaches';
import { useNativeImSceneFocusEffect } from '@/im/session/sceneFocus';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedState } from '@/im/session/useScopedState';

const NOBODY: ReadonlySet<string> = new Set();

/** Whom the user has blocked, for a group in which they meet them again. An empty id is no group. */
export function useNativeImGroupBlocks(groupId: string): ReadonlySet<string> {
  const userId = useNativeImSelector((state) => state.payload?.userId ?? '');
  const isCurrent = useNativeImOperationScope(`group-blocks:${groupId}`);
  const owner = `${useNativeImAccountKey()}:${groupId}`;
  const [blocked, setBlocked] = useScopedState(owner, NOBODY);

  async function load(): Promise<void> {
    if (!groupId || !isCurrent()) return;
    try {
      const users = await listImPrivateBlocks(userId);
      if (isCurrent()) setBlocked(users);
    } catch (error) {
      captureError(error, { operation: 'native_im_group_blocks' });
    }
  }

  useNativeImSceneFocusEffect(() => void load());
  const reload = useEffectEvent(() => void load());
  useEffect(() => subscribePrivateCacheChanges(reload), []);
  return blocked;
}
