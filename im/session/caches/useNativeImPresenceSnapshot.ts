/*
 * Subscribes a component to one scope's presence; each new map restarts the ageing effect, and
 * what `ageNativeImPresence` returns serves as that effect's cleanup.
 */
import { useEffect, useSyncExternalStore } from 'react';
import {
  ageNativeImPresence,
  type NativeImPresenceMap,
  peekNativeImPresence,
  subscribeNativeImPresence,
} from './presence';

/** Who is online, for `readNativeImPresence`. */
export function useNativeImPresenceSnapshot(scope: string): NativeImPresenceMap {
  const presence = useSyncExternalStore(subscribeNativeImPresence, () =>
    peekNativeImPresence(scope),
  );
  useEffect(() => ageNativeImPresence(scope, presence), [scope, presence]);
  return presence;
}
