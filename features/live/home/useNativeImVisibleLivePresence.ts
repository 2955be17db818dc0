/*
 * Follows how many people are in the rooms on the screen, by polling a shared audience store. The
 * visible ids go into the store first; the polling then loads through it, and React reads the
 * counts from its snapshot.
 */
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { createLiveAudience, type LiveAudience } from '@/im/session/live/liveAudience';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedObject } from '@/im/session/useScopedObject';

interface VisibleLivePresence {
  /** By room id. */
  readonly audience: ReadonlyMap<string, LiveAudience>;
  readonly refresh: () => Promise<void>;
}

const POLL_MS = 15_000;
const NOBODY: VisibleLivePresence['audience'] = new Map();

/** How many people are in the rooms that are on the screen. `scope` names the user; without one nobody is asked. */
export function useNativeImVisibleLivePresence(
  roomIds: readonly string[],
  scope: string | undefined,
): VisibleLivePresence {
  // Sorted and without duplicates, so ['b', 'a', 'b'] and ['a', 'b'] give the same key and
  // scrolling order alone changes nothing.
  const ids = [...new Set(roomIds.filter(Boolean))].sort();
  const idKey = JSON.stringify(ids);
  const counts = useScopedObject(scope, createLiveAudience);
  const audience = useSyncExternalStore(counts.subscribe, counts.getSnapshot);
  const enabled = scope !== undefined && ids.length > 0;
  // The ids are read back from the key because the array is new on each render.
  useEffect(() => counts.setVisible(JSON.parse(idKey)), [counts, idKey]);
  const refresh = useNativeLivePolling({
    roomId: 'visible-live-directory',
    scopeKey: scope ?? '',
    enabled,
    intervalMs: POLL_MS,
    operation: 'native_im_directory_presence',
    load: counts.load,
  });

  const polled = useRef({ enabled: false, scope, idKey });
  useEffect(() => {
    const last = polled.current;
    polled.current = { enabled, scope, idKey };
    const isSame = last.enabled && enabled && last.scope === scope;
    // Other rooms under the same user are asked about at once instead of after up to 15 seconds.
    // Switching on or changing user triggers nothing here.
    if (isSame && last.idKey !== idKey) void refresh();
  }, [enabled, scope, idKey, refresh]);
  return { audience: enabled ? audience : NOBODY, refresh };
}
