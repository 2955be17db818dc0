import { useEffect, useEffectEvent, useState } from 'react';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { createLivePoller, type LivePoller, type LivePollingTask } from './livePoller';
import { useNativeImSceneFocus } from './sceneFocus';

interface LivePollingOptions extends LivePollingTask {
  /** Whose state is polled: a change begins anew. */
  readonly scopeKey: string;
  readonly enabled: boolean;
  readonly foregroundOnly?: boolean;
}

/** Keeps a piece of the server's state fresh while its screen is in front. Gives what refreshes it now. */
export function useNativeLivePolling(options: LivePollingOptions): () => Promise<void> {
  const { roomId, scopeKey, enabled, intervalMs, foregroundOnly = true } = options;
  const isActive = useIsAppActive();
  const isFocused = useNativeImSceneFocus();
  const isPossible = enabled && isFocused && (isActive || !foregroundOnly);
  const readTask = useEffectEvent(() => options);
  const [holder] = useState<{ poller?: LivePoller }>({});
  const [refresh] = useState(() => async () => holder.poller?.refresh());

  // biome-ignore lint/correctness/useExhaustiveDependencies: another room or scope has a poller of its own
  useEffect(() => {
    if (!isPossible) return;
    const poller = createLivePoller(readTask);
    holder.poller = poller;
    void poller.run();
    return () => {
      poller.stop();
      holder.poller = undefined;
    };
  }, [holder, isPossible, roomId, scopeKey]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the poller reads the interval itself
  useEffect(() => holder.poller?.schedule(), [holder, intervalMs]);

  return refresh;
}
