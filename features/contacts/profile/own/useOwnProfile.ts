import { getImPublicUid } from '@/im/model/imQrCode';
import { personName } from '@/im/model/personName';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { recordText } from '../../../messaging-kit/recordText';

/** What messaging knows of the user; texts are empty for what it doesn't know. */
export interface OwnProfile {
  readonly isSignedIn: boolean;
  readonly userId: string;
  /** The nickname, or else the name. */
  readonly name: string;
  /** Without the leading "@". */
  readonly handle: string;
  readonly publicUid: string;
  /** Of the wallet that others know the user by. */
  readonly address: string;
  readonly portraitUri: string;
  readonly frameKey: string;
  readonly isAdmin: boolean;
}

export function useOwnProfile(): OwnProfile {
  const payload = useNativeImSelector((state) => state.payload);
  const userId = payload?.userId ?? '';
  const profile = useNativeImSelector(({ profiles }) => profiles.get(userId));
  const handle = recordText(profile, 'socialHandle') || (payload?.socialHandle ?? '');
  return {
    isSignedIn: payload !== null,
    userId,
    name: personName(profile),
    handle: handle.replace(/^@/, ''),
    publicUid: getImPublicUid(profile, payload),
    address: recordText(profile, 'address'),
    portraitUri: recordText(profile, 'portraitUri'),
    frameKey: recordText(profile, 'selectedAvatarFrame'),
    isAdmin: payload?.permissions.isAdmin === true,
  };
}
