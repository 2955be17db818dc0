/*
 * Lays a panel over its parent with a mark, a name, a title and a hint, of which the title is
 * always there and the others only as far as `fitStageState` finds room. The mark is an avatar
 * when a name is known and nothing is loading, else a circle with a spinner or the icon. Touches
 * pass through to what lies below.
 */
import { StyleSheet, View } from 'react-native';
import { ImAvatar } from '@/features/messaging-kit/ImAvatar';
import { useFontScale, useFontSizeOffset } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { fitStageState } from './fitStageState';

interface NativeImLiveVideoStageStateProps {
  visible: boolean;
  width: number;
  height: number;
  /**
   * Kept free at the bottom. A value above 0 also makes this a tile, with another background and
   * no name line.
   */
  captionInset: number;
  /**
   * Forces the small sizes, however large the area is.
   */
  compact?: boolean;
  /** Where nobody's picture is known. */
  icon: IconGlyph;
  title: string;
  hint?: string;
  loading?: boolean;
  /**
   * An empty name counts as none, so the icon is shown instead of an avatar.
   */
  name?: string;
  portraitUri?: string;
  address?: string;
}

/** Hides the host's picture and says why there is none. */
export function NativeImLiveVideoStageState(props: NativeImLiveVideoStageStateProps) {
  const { captionInset, compact = false, loading = false, title, hint, name } = props;
  const brand = useBrandTokens();
  const scale = useFontScale();
  const offset = useFontSizeOffset();
  // This return must stay below the hooks, which React needs in the same order on each render,
  // visible or not.
  if (!props.visible) return null;
  const fit = fitStageState({
    width: props.width,
    height: props.height,
    captionInset,
    compact,
    loading,
    hasName: Boolean(name),
    hasHint: Boolean(hint),
    // Never below 1, because `fitStageState` divides by a scaled line height. With an offset of 1
    // and a scale of 1.2, 23 becomes 28.8 and then 29.
    scaled: (size) => Math.max(1, Math.round((size + offset) * scale)),
  });
  // These two come back unscaled; `scaled` only serves to measure the room.
  const { isSmall, fontSize, lineHeight } = fit;
  return (
    <View
      pointerEvents="none"
      accessibilityLiveRegion="polite"
      style={[
        styles.state,
        {
          gap: fit.gap,
          paddingHorizontal: isSmall ? 5 : 14,
          paddingBottom: captionInset,
          backgroundColor: fit.isTile ? brand.cancelSurface : brand.pageBg,
        },
      ]}
    >
      {fit.showsMark && fit.hasAvatar ? (
        <ImAvatar
          name={name ?? ''}
          uri={props.portraitUri}
          fallbackAddress={props.address}
          size={fit.avatarSize}
        />
      ) : null}
      {fit.showsMark && !fit.hasAvatar ? (
        <View
          style={[
            styles.circle,
            { width: fit.circleSize, height: fit.circleSize, borderColor: brand.sheetBorder },
          ]}
        >
          {loading ? <Spinner /> : <Icon as={props.icon} size={isSmall ? 14 : 24} />}
        </View>
      ) : null}
      {fit.showsName ? (
        <Text bold numberOfLines={1}>
          {name}
        </Text>
      ) : null}
      <Text
        bold
        numberOfLines={fit.titleLines}
        className="text-center"
        style={{ fontSize, lineHeight }}
      >
        {title}
      </Text>
      {fit.showsHint ? (
        <Text
          numberOfLines={3}
          className="max-w-[280px] text-center text-[10px] leading-[16px] text-fg-secondary"
        >
          {hint}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The radius of 27 is half of the large circle's 54. The small circle of 24 is round as well, as a
 * radius beyond half the side is cut down to it.
 */
const styles = StyleSheet.create({
  state: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 27,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
