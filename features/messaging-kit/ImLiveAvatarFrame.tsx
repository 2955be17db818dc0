/*
 * Lays a gradient ring and a small text badge over the avatar it is given. The outer box keeps the
 * avatar's own size, so a live avatar takes the same room in a list as any other; ring and badge
 * reach beyond it and let touches through. Screen readers meet a single image, labelled with the
 * name.
 */
import '@/ui/i18n/messages/messagingKit';
import { type ReactNode, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';

interface ImLiveAvatarFrameProps {
  name: string;
  size: number;
  borderRadius: number;
  children: ReactNode;
}

/** How far the ring's drawing reaches beyond the avatar. */
const REACH = 4;

/** The ring and the mark of somebody who is on air. */
export function ImLiveAvatarFrame({ name, size, borderRadius, children }: ImLiveAvatarFrameProps) {
  const t = useT();
  const { gradientFrom, gradientTo, primaryBorder, onGradient, pageBg } = useBrandTokens();
  // Unique for each frame, so that a ring refers to its own gradient when several are on screen.
  const gradientId = `live-${useId()}`;
  // For a size of 46 the drawing is 54 wide. The rectangle starts at 1 and is 52 wide; its stroke
  // of 2 covers 0 to 2, which leaves a gap of 2 before the avatar at 4. The line's middle lies 3
  // outside the avatar, hence the radius plus 3.
  const side = size + 2 * REACH;
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t('social.avatarLiveAccessibility', { name })}
      style={{ width: size, height: size }}
    >
      {children}
      <View style={styles.ring}>
        <Svg width={side} height={side}>
          <Defs>
            <LinearGradient id={gradientId} x1="0" y1="0" x2="1" y2="1">
              <Stop offset={0} stopColor={gradientTo} />
              <Stop offset={0.5} stopColor={primaryBorder} />
              <Stop offset={1} stopColor={gradientFrom} />
            </LinearGradient>
          </Defs>
          <Rect
            x={1}
            y={1}
            width={size + 6}
            height={size + 6}
            rx={borderRadius + 3}
            fill="none"
            stroke={`url(#${gradientId})`}
            strokeWidth={2}
          />
        </Svg>
      </View>
      <View style={styles.strip}>
        <View style={[styles.badge, { borderColor: pageBg, backgroundColor: gradientFrom }]}>
          <Text numberOfLines={1} bold style={[styles.mark, { color: onGradient }]}>
            {t('social.avatarLiveBadge')}
          </Text>
        </View>
      </View>
    </View>
  );
}

/**
 * The strip is 14 wider than the avatar and only centres the badge, which may thus be wider than a
 * small avatar.
 */
const styles = StyleSheet.create({
  ring: { position: 'absolute', top: -REACH, left: -REACH, pointerEvents: 'none' },
  strip: {
    position: 'absolute',
    right: -7,
    bottom: -7,
    left: -7,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  badge: { borderRadius: 8, borderWidth: 1.5, paddingHorizontal: 4, paddingVertical: 1 },
  mark: { fontSize: 8, lineHeight: 10, letterSpacing: 0.4 },
});
