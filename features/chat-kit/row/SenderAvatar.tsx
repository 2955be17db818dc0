/*
 * Draws the sender's avatar beside a bubble, and makes it a button when there is a profile to
 * open.
 */
import { useT } from '@/ui/i18n/t';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';
import { imMessageGeometry } from '../imMessageGeometry';
import type { ImMessageRowProps } from './types';

interface SenderAvatarProps extends ImMessageRowProps {
  senderId: string;
}

/** A press opens the profile, but not the user's own. */
export function SenderAvatar({ senderId, profile, senderName, onOpenProfile }: SenderAvatarProps) {
  const t = useT();
  // Built once, so it looks the same with and without the button. An empty picture or frame is
  // passed as undefined, so that it counts as left out.
  const avatar = (
    <ImAvatar
      userId={senderId}
      kind="user"
      uri={recordText(profile, 'portraitUri') || undefined}
      name={senderName}
      fallbackAddress={recordText(profile, 'address')}
      size={imMessageGeometry.avatarSize}
      borderRadius={imMessageGeometry.avatarRadius}
      frameKey={recordText(profile, 'selectedAvatarFrame') || undefined}
    />
  );
  // The missing handler alone decides this; the ids aren't compared here. The bare avatar then
  // adds no button for a screen reader.
  if (!onOpenProfile) return avatar;
  return (
    <Pressable
      accessibilityLabel={t('social.messageOpenProfile', { name: senderName })}
      className="active:opacity-70"
      onPress={onOpenProfile}
    >
      {avatar}
    </Pressable>
  );
}
