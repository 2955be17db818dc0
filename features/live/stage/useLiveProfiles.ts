import type { ImRecord } from '@/im/requests/answers';
import { type NativeImProfile, parseNativeImProfile } from '@/im/requests/nativeImProfile';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import type { LiveProfiles } from './liveSeat';

const SEPARATOR = '\0';
const parsed = new WeakMap<ImRecord, NativeImProfile | undefined>();

/** What is known of these people; who is missing is asked for. The same map while nobody is new. */
export function useLiveProfiles(userIds: readonly string[]): LiveProfiles {
  useNativeImProfilesOf(userIds);
  const known = useNativeImSelector((state) => state.profiles);
  return pickProfiles(known, [...new Set(userIds)].join(SEPARATOR));
}

function pickProfiles(known: ReadonlyMap<string, ImRecord>, wanted: string): LiveProfiles {
  return new Map(
    wanted.split(SEPARATOR).flatMap((userId) => {
      const profile = profileOf(known.get(userId));
      return profile ? [[userId, profile] as const] : [];
    }),
  );
}

function profileOf(record: ImRecord | undefined): NativeImProfile | undefined {
  if (!record) return undefined;
  if (!parsed.has(record)) parsed.set(record, parseNativeImProfile(record));
  return parsed.get(record);
}
