import type { ImRecord } from '@/im/requests/answers';
import { readNativeImPresence } from '@/im/session/caches/presence';
import { useNativeImPresenceSnapshot } from '@/im/session/caches/useNativeImPresenceSnapshot';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { recordText } from '../../../messaging-kit/recordText';

/** Tells who was online in the last minute: null for whoever hides it, and while nobody knows. */
export function useNativeImCachedPresence(): (person: ImRecord) => boolean | null {
  const scope = useNativeImAccountKey();
  const presence = useNativeImPresenceSnapshot(scope);
  return (person) =>
    person.onlineVisible === false
      ? null
      : readNativeImPresence(presence, {
          userId: recordText(person, 'userId'),
          socialUid: recordText(person, 'socialUid'),
        });
}
