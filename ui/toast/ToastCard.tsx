/*
 * Draws one toast as a card, with a glyph beside the title and an optional description. The
 * toast's action picks the glyph and its colour from two tables, which need the same keys. The
 * title alone has the alert role, so Text announces it without the description. The width is
 * worked out from the window and its side insets.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Info from 'lucide-react-native/icons/info';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '../text/Text';
import { useBrandTokens, useTextTokens } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';
import type { ToastRecord } from './toasts';

/**
 * Info and muted share a glyph, so only the colour tells them apart.
 */
const GLYPHS = {
  success: CircleCheck,
  error: CircleAlert,
  warning: TriangleAlert,
  info: Info,
  muted: Info,
};

export function ToastCard({ toast }: { toast: ToastRecord }) {
  const brand = useBrandTokens();
  const text = useTextTokens();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  // Built while drawing, because the colours depend on the current theme.
  const colors = {
    success: brand.safetyAccent,
    error: brand.errorAccent,
    warning: brand.warningAccent,
    info: brand.primaryBorder,
    muted: text.secondary,
  };

  return (
    <Box
      nativeID={`toast-${toast.id}`}
      className="mx-[12px] my-[6px] flex-row gap-[10px] rounded-2xl border border-brand-safety-card-border bg-brand-cancel-surface px-[14px] py-[12px] shadow-lg"
      style={{ width: getToastWidth(window.width, insets.left + insets.right), elevation: 8 }}
    >
      <Box className="h-[20px] w-[20px] shrink-0 pt-[1px]">
        <Icon as={GLYPHS[toast.action]} size={18} strokeWidth={2.25} color={colors[toast.action]} />
      </Box>
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text
          accessibilityRole="alert"
          accessibilityLiveRegion="assertive"
          size="sm"
          className="font-medium leading-[20px] text-fg-primary"
        >
          {toast.title}
        </Text>
        {toast.description ? (
          <Text size="xs" className="leading-[18px] text-fg-secondary">
            {toast.description}
          </Text>
        ) : null}
      </Box>
    </Box>
  );
}

function getToastWidth(windowWidth: number, sideInsets: number): number {
  // The 24 is the card's margin of 12 on both sides. Without insets, a window of 390 leaves 366
  // and is capped at 360, while one of 320 gives 296. The inner floor of 0 keeps a very narrow
  // window from giving a negative width.
  return Math.min(360, Math.max(0, windowWidth - sideInsets - 24));
}
