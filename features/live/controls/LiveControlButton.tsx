/*
 * Draws one pressable control, a framed icon with its text, in a shape chosen by the variant.
 * Colours come from the caller or else from the theme. While it loads, a spinner takes the icon's
 * place and presses are blocked.
 */
import { StyleSheet, View } from 'react-native';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { LiveControlBadge } from './LiveControlBadge';

export interface LiveControlButtonProps {
  icon: IconGlyph;
  label: string;
  /**
   * Colours the icon, the border and a tile's text; the other variants keep the secondary text
   * colour for their label.
   */
  color?: string;
  onPress: () => unknown;
  disabled?: boolean;
  loading?: boolean;
  /**
   * Zero or less is neither drawn nor read out; above zero it is added to the accessibility label.
   */
  badge?: number;
  /** "mini" stands over pictures, "tile" fills the width of a sheet. */
  variant?: 'compact' | 'mini' | 'tile';
}

/** One control of a live room. */
export function LiveControlButton(props: LiveControlButtonProps) {
  // Loading blocks presses just as disabled does, but only a control that is disabled without
  // loading is dimmed, so a busy one keeps its full strength.
  const { label, disabled = false, loading = false, badge = 0, variant = 'compact' } = props;
  const { primary } = useTextTokens();
  const { actionSurface, sheetBorder } = useBrandTokens();
  // Widens the cap of the mini variant with the user's text size: at 1.5 it is 88 * 1.5 = 132.
  const fontScale = useFontScale();
  const color = props.color ?? primary;
  const isTile = variant === 'tile';
  // Only a colour written with "#" also tints the frame; any other format leaves the background
  // unset.
  const hexTint = props.color?.startsWith('#') ? rgbaFromHex(props.color, 0.14) : undefined;
  return (
    <Pressable
      accessibilityLabel={badge > 0 ? `${label} · ${badge}` : label}
      accessibilityState={{ disabled: disabled || loading, busy: loading }}
      disabled={disabled || loading}
      onPress={() => props.onPress()}
      style={[
        styles[variant],
        isTile && { backgroundColor: actionSurface },
        variant === 'mini' && { maxWidth: Math.round(88 * fontScale) },
        { opacity: disabled && !loading ? 0.45 : 1 },
      ]}
    >
      <View
        style={[
          variant === 'mini' ? styles.square : styles.circle,
          { borderColor: props.color ?? sheetBorder, backgroundColor: hexTint },
        ]}
      >
        {loading ? <Spinner /> : <Icon as={props.icon} size={isTile ? 20 : 18} color={color} />}
        <LiveControlBadge count={badge} />
      </View>
      {isTile ? (
        <Text bold className="flex-1" style={{ color }}>
          {label}
        </Text>
      ) : (
        <Text
          numberOfLines={variant === 'mini' ? 1 : 2}
          className="text-center text-[10px] leading-[14px] text-fg-secondary"
        >
          {label}
        </Text>
      )}
    </Pressable>
  );
}

/**
 * The const assertion keeps the literal types; as plain strings the values would not fit the style
 * types when spread below.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  compact: { minWidth: 44, maxWidth: 96, alignItems: 'center', gap: 4, paddingHorizontal: 4 },
  mini: { minWidth: 44, alignItems: 'center', gap: 2, paddingHorizontal: 3 },
  tile: {
    flex: 1,
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 16,
    paddingHorizontal: 14,
    paddingVertical: 8,
  },
  circle: {
    ...centred,
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
  },
  square: {
    ...centred,
    width: 34,
    height: 30,
    borderRadius: 9,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
