/*
 * Draws the small dot at an avatar's top right corner and gives it a spoken label, since colour
 * alone would tell a screen reader nothing. Its ring has the page's colour, which sets it apart
 * from the picture.
 */
import '@/ui/i18n/messages/messagingKit';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';

interface PresenceDotProps {
  online: boolean;
  /** Of the avatar at whose corner it stands. */
  avatarSize: number;
}

export function PresenceDot({ online, avatarSize }: PresenceDotProps) {
  const t = useT();
  const { pageBg, safetyAccent } = useBrandTokens();
  const { muted } = useTextTokens();
  // An avatar of 44 gets a dot of 10, of which the ring leaves 6 coloured; small avatars stay at
  // the minimum of 8.
  const diameter = Math.max(8, Math.round(avatarSize * 0.22));
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t(online ? 'social.online' : 'social.offline')}
      style={{
        position: 'absolute',
        top: -1,
        right: -1,
        width: diameter,
        height: diameter,
        borderRadius: diameter / 2,
        borderWidth: 2,
        borderColor: pageBg,
        backgroundColor: online ? safetyAccent : muted,
        pointerEvents: 'none',
      }}
    />
  );
}
