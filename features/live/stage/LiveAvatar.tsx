/*
 * Passes a live-room user on to ImAvatar: the picture, the fallback address and the frame are read
 * from the profile, and all three stay undefined while there is none, which leaves the id and the
 * name to go by.
 */
import { ImAvatar } from '@/features/messaging-kit/ImAvatar';
import { recordText } from '@/features/messaging-kit/recordText';
import type { NativeImProfile } from '@/im/requests/nativeImProfile';

interface LiveAvatarProps {
  userId: string;
  name: string;
  profile: NativeImProfile | undefined;
  size: number;
  borderRadius?: number;
}

/** Somebody in a live room; the default picture for whom no profile is known. */
export function LiveAvatar({ userId, name, profile, size, borderRadius }: LiveAvatarProps) {
  return (
    <ImAvatar
      userId={userId}
      name={name}
      uri={profile?.portraitUri}
      fallbackAddress={profile && recordText(profile, 'address')}
      frameKey={profile?.selectedAvatarFrame}
      size={size}
      borderRadius={borderRadius}
    />
  );
}
