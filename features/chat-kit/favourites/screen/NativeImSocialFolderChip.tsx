/*
 * Draws a rounded one-line chip for a label that can be chosen. It keeps no state: the caller says
 * through active whether it is chosen, and gets the presses back.
 */
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';

interface NativeImSocialFolderChipProps {
  label: string;
  active: boolean;
  onPress: () => void;
  onLongPress?: () => void;
}

export function NativeImSocialFolderChip(props: NativeImSocialFolderChipProps) {
  const { label, active, onPress, onLongPress } = props;
  // The colours go in pairs, primaryBorder behind onGradient when active and actionSurface behind
  // secondary otherwise, so change both sides together.
  const { primaryBorder, onGradient, actionSurface } = useBrandTokens();
  const { secondary } = useTextTokens();
  return (
    <Pressable
      accessibilityState={{ selected: active }}
      className="min-h-[34px] max-w-[150px] justify-center rounded-[17px] px-[11px] active:opacity-70"
      style={{ backgroundColor: active ? primaryBorder : actionSurface }}
      onPress={onPress}
      onLongPress={onLongPress}
    >
      <Text numberOfLines={1} style={{ fontSize: 11, color: active ? onGradient : secondary }}>
        {label}
      </Text>
    </Pressable>
  );
}
