/*
 * Finds the messaging user's picture in three steps: the identity, the profile under its `userId`,
 * then a check of the address. Having no user or no connected identity is a normal answer,
 * `available: false`, while data that doesn't fit together throws.
 */
import { parseUrl } from '@/config/parseUrl';
import { getImIdentity } from '@/im/requests/identity';
import { listImProfiles } from '@/im/requests/profiles';
import { IM_ROOT } from '@/im/requests/requestPath';
import { captureMessagingUser } from './captureMessagingUser';

type MarudoProfileAvatar =
  | { readonly available: false }
  /** "" for a user without a picture. */
  | { readonly available: true; readonly avatarUrl: string };

const NOBODYS: MarudoProfileAvatar = { available: false };

/** The picture that the user has in the app's messaging. */
export async function getMarudoProfileAvatar(): Promise<MarudoProfileAvatar> {
  const user = await captureMessagingUser(`${IM_ROOT}/profiles`);
  if (!user) return NOBODYS;
  const identity = await getImIdentity(user);
  if (!identity?.connected || !identity.userId) return NOBODYS;
  const { userId, socialUid } = identity;
  // An undefined uid passes, as messaging doesn't know it yet; a known one must be the identity's.
  if (user.uid && user.uid !== socialUid) throw new Error('NATIVE_IM_IDENTITY_STALE');

  const profiles = await listImProfiles([userId], user);
  const profile = profiles.find((one) => one.userId === userId);
  if (!profile) throw new Error('NATIVE_IM_PROFILE_UNAVAILABLE');
  const { portraitUri } = profile;
  // A missing or blank picture becomes "", which skips the address check and still counts as
  // available.
  const avatarUrl = typeof portraitUri === 'string' ? portraitUri.trim() : '';
  if (avatarUrl && !isWebAddress(avatarUrl)) throw new Error('NATIVE_IM_PROFILE_INVALID_AVATAR');
  return { available: true, avatarUrl };
}

function isWebAddress(address: string): boolean {
  const url = parseUrl(address);
  return url !== null && /^https?:$/.test(url.protocol) && url.hostname !== '';
}
