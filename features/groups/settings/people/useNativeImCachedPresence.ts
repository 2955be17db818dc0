import type { ImRecord } from '@/im/requests/answers';
import { nativeImPresenceScope, readNativeImPresence } from '@/im/session/caches/presence';
import { useNativeImPresenceSnapshot } from '@/im/session/caches/useNativeImPresenceSnapshot';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { recordText } from '../../../messaging-kit/recordText';

/** Tells who was online in the last minute: null for whoever hides it, and while nobody knows. */
export function useNativeImCachedPresence(): (person: ImRecord) => boolean | null {
  const scope = usePresenceScope();
  const presence = useNativeImPresenceSnapshot(scope);
  return (person) =>
    person.onlineVisible === false
      ? null
      : readNativeImPresence(presence, {
          userId: recordText(person, 'userId'),
          socialUid: recordText(person, 'socialUid'),
        });
}

/** Names what one messaging session knows of who is online. */
export function usePresenceScope(): string {
  return useNativeImSelector(({ session, payload }) =>
    nativeImPresenceScope(session.generationRef.current, payload?.userId),
  );
}
