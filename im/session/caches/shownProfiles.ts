import type { NativeImProfile } from '../../requests/nativeImProfile';
import type { NativeImValues } from '../nativeImState';

type ProfileMap = NativeImValues['profiles'];

const MAX_PROFILES = 600;

/** The profiles that screens see, with these as the latest; the user's own one always stays. */
export function showProfiles(
  shown: ProfileMap,
  profiles: readonly NativeImProfile[],
  ownUserId: string,
): ProfileMap {
  if (profiles.every((profile) => shown.get(profile.userId) === profile)) return shown;
  const next = new Map(shown);
  for (const profile of profiles) {
    next.delete(profile.userId);
    next.set(profile.userId, profile);
  }
  for (const userId of next.keys()) {
    if (next.size <= MAX_PROFILES) break;
    if (userId !== ownUserId) next.delete(userId);
  }
  return next;
}
