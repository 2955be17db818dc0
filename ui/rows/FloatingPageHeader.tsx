/*
 * Draws a header row below the top inset, split into a quarter, a half and a quarter of the width,
 * so the title stays centred whatever the sides hold. The back button and the title are defaults
 * that `left` and `center` can replace. The containers are `box-none`: they take no touches
 * themselves but let their children do so, which keeps the page beneath pressable in the gaps.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '../text/Text';
import { useBrandTokens, useTextTokens } from '../theme/themeContext';
import { HeaderBackButton } from './HeaderBackButton';

/** Of the content row, below the system's bar. */
export const FLOATING_PAGE_HEADER_HEIGHT = 68;

interface FloatingPageHeaderProps {
  title?: string;
  /** Takes the place of the title. */
  center?: ReactNode;
  /** Takes the place of the back button; null leaves its place empty. */
  left?: ReactNode;
  right?: ReactNode;
  /**
   * Has no effect once `left` is given, null included.
   */
  showBack?: boolean;
  /**
   * When left out, the back button goes back or home.
   */
  onBack?: () => void;
  /**
   * For the built-in back button; the primary text colour if left out.
   */
  iconColor?: string;
  /** How far the header reaches over the page's side padding. */
  bleed?: number;
  titleStyle?: StyleProp<TextStyle>;
  backButtonStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** The header of pages that draw their own: what lies beneath stays pressable between its parts. */
export function FloatingPageHeader(props: FloatingPageHeaderProps) {
  const { title, center, left, right, showBack = true, bleed = 0 } = props;
  const { top } = useSafeAreaInsets();
  const { primary } = useTextTokens();
  // With a top inset of 47 the header is 115 high: the padding takes the inset and 68 remain for
  // the row. A `bleed` of 16 becomes side margins of -16; zero is handled apart, as negating it
  // gives -0. The left side is compared with undefined, so null counts as given, whereas a null
  // `center` falls back to the title.
  return (
    <View
      pointerEvents="box-none"
      style={[
        {
          height: top + FLOATING_PAGE_HEADER_HEIGHT,
          paddingTop: top,
          marginHorizontal: bleed === 0 ? 0 : -bleed,
        },
        props.style,
      ]}
    >
      <View pointerEvents="box-none" style={styles.row}>
        <View pointerEvents="box-none" style={[styles.side, { alignItems: 'flex-start' }]}>
          {left === undefined && showBack ? (
            <BackDisc
              onBack={props.onBack}
              iconColor={props.iconColor ?? primary}
              style={props.backButtonStyle}
            />
          ) : (
            left
          )}
        </View>
        <View pointerEvents="box-none" style={styles.center}>
          {center ??
            (title ? (
              <Text
                accessibilityRole="header"
                numberOfLines={1}
                style={[styles.title, { color: primary }, props.titleStyle]}
              >
                {title}
              </Text>
            ) : null)}
        </View>
        <View pointerEvents="box-none" style={[styles.side, { alignItems: 'flex-end' }]}>
          {right}
        </View>
      </View>
    </View>
  );
}

interface BackDiscProps {
  onBack?: () => void;
  iconColor: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * Dresses `HeaderBackButton` as a bordered disc. An undefined `onBack` is passed on as it is,
 * which lets that button's own default apply.
 */
function BackDisc({ onBack, iconColor, style }: BackDiscProps) {
  const { sheetBorder, actionSurface } = useBrandTokens();
  return (
    <HeaderBackButton
      onPress={onBack}
      iconColor={iconColor}
      style={[styles.disc, { borderColor: sheetBorder, backgroundColor: actionSurface }, style]}
    />
  );
}

/**
 * The disc's 36 points and zero left margin replace the back button's 48 and -8; its radius of 18
 * is half its width, which makes it round.
 */
const styles = StyleSheet.create({
  row: {
    height: FLOATING_PAGE_HEADER_HEIGHT,
    flexDirection: 'row',
    paddingHorizontal: 16,
  },
  side: { width: '25%', minWidth: 0, flexShrink: 1, justifyContent: 'center' },
  center: {
    width: '50%',
    minWidth: 0,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { width: '100%', fontSize: 18, lineHeight: 24, fontWeight: '600', textAlign: 'center' },
  disc: {
    width: 36,
    height: 36,
    borderRadius: 18,
    marginLeft: 0,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
