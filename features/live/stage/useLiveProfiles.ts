import { type NativeImProfile, parseNativeImProfile } from '@/im/session/caches/nativeImProfile';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import type { LiveProfiles } from './liveSeat';

/** What is known of these people; who is missing is asked for. */
export function useLiveProfiles(userIds: readonly string[]): LiveProfiles {
  useNativeImProfilesOf(userIds);
  const known = useNativeImSelector((state) => state.profiles);
  const profiles = new Map<string, NativeImProfile>();
  for (const userId of userIds) {
    const record = known.get(userId);
    const profile = record && parseNativeImProfile(record);
    if (profile) profiles.set(userId, profile);
  }
  return profiles;
}
