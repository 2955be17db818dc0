/*
 * Draws one entry of the attachment tray as an icon above a label. The tile is a quarter of the
 * row wide, so four fit side by side, and the `isEnabled` flag alone decides both whether it can
 * be pressed and which colours it takes.
 */
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { TrayEntry } from './trayEntries';

export function TrayTile({ entry: { label, icon, isEnabled, onPress } }: { entry: TrayEntry }) {
  const t = useT();
  const { actionSurface, disabledSurface } = useBrandTokens();
  const { primary, muted } = useTextTokens();
  // Icon and label share this colour, so a disabled tile fades as a whole.
  const color = isEnabled ? primary : muted;
  return (
    <Pressable
      accessibilityLabel={t(label)}
      disabled={!isEnabled}
      className="w-1/4 items-center gap-[6px] px-[4px] active:opacity-70"
      onPress={onPress}
    >
      <View
        className="h-[52px] w-[52px] items-center justify-center rounded-[16px]"
        style={{ backgroundColor: isEnabled ? actionSurface : disabledSurface }}
      >
        <Icon as={icon} size={24} color={color} />
      </View>
      <Text size="xs" numberOfLines={2} className="text-center" style={{ color }}>
        {t(label)}
      </Text>
    </Pressable>
  );
}
