import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import type { LiveProfiles } from './liveSeat';

const SEPARATOR = '\0';

/** What is known of these people; who is missing is asked for. The same map while nobody is new. */
export function useLiveProfiles(userIds: readonly string[]): LiveProfiles {
  useNativeImProfilesOf(userIds);
  const known = useNativeImSelector((state) => state.profiles);
  return pickProfiles(known, [...new Set(userIds)].join(SEPARATOR));
}

function pickProfiles(known: LiveProfiles, wanted: string): LiveProfiles {
  return new Map(
    wanted.split(SEPARATOR).flatMap((userId) => {
      const profile = known.get(userId);
      return profile ? [[userId, profile] as const] : [];
    }),
  );
}
