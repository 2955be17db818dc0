/*
 * Lays out the top row of a main screen: two tool buttons, the mode switch, and two more tool
 * buttons. The window width, side insets, text scale and language go into one geometry, which
 * sizes both the row and the switch. The segments are built from the same props, and a missing
 * stock handler takes the third mode out of both. Presses go straight to the caller's handlers; no
 * state is kept here.
 */
import Bell from 'lucide-react-native/icons/bell';
import Globe from 'lucide-react-native/icons/globe';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import Moon from 'lucide-react-native/icons/moon';
import Sun from 'lucide-react-native/icons/sun';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLanguage, useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { useThemeTokenMode } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { labelWithUnread } from '../bar/labelWithUnread';
import { type ModeSegment, ModeSwitch } from './ModeSwitch';
import {
  getModeHeaderGeometry,
  HEADER_ACTION_HEIGHT,
  HEADER_ACTION_WIDTH,
  HEADER_SIDE_PADDING,
} from './modeHeaderGeometry';

interface WalletSocialModeTabsProps {
  mode: ModeSegment['key'];
  onWallet: () => void;
  /** Left out where the stock mode isn't offered. */
  onStocks?: () => void;
  onSocial: () => void;
  /**
   * Given to the badge as it is, and to the screen reader as part of the social mode's label.
   */
  unread: number;
  /** There may be more than `unread`. */
  unreadUnknown: boolean;
  onToggleTheme: () => void;
  onOpenLanguage: () => void;
  onOpenWallets: () => void;
  onNotifications: () => void;
}

/** The header of every main screen. */
export function WalletSocialModeTabs(props: WalletSocialModeTabsProps) {
  const t = useT();
  // The theme button shows where a press leads, not the present state: in dark mode it has the sun
  // and the label for light.
  const isDark = useThemeTokenMode() === 'dark';
  const { width } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  // The side insets are taken off because the outer box pads by them. At 393 without insets, the
  // side padding of 18 and the tools' 160 leave 215. Two modes get their preferred 164; three
  // would like 240 but get 199, which is 215 less two gaps of 8.
  const geometry = getModeHeaderGeometry({
    width: width - insets.left - insets.right,
    fontScale: useFontScale(),
    language: useLanguage(),
    hasStocks: props.onStocks !== undefined,
  });
  // The segments come from a hook called within this markup, so that call must stay free of
  // conditions, or the order of hooks would change between renders.
  return (
    <Box
      className="bg-brand-page-bg"
      style={{ paddingTop: insets.top, paddingLeft: insets.left, paddingRight: insets.right }}
    >
      <Box
        className={cn(
          'flex-row items-center',
          geometry.isWide ? 'justify-between' : 'justify-center',
        )}
        style={{
          height: geometry.rowHeight,
          gap: geometry.gap,
          paddingHorizontal: HEADER_SIDE_PADDING,
        }}
      >
        <Box className="shrink-0 flex-row">
          <ToolButton
            icon={LayoutGrid}
            label={t('config.walletManagement')}
            onPress={props.onOpenWallets}
          />
          <ToolButton
            icon={Bell}
            label={t('config.messageCenter')}
            onPress={props.onNotifications}
          />
        </Box>
        <ModeSwitch segments={useSegments(props)} geometry={geometry} />
        <Box className="shrink-0 flex-row">
          <ToolButton
            icon={isDark ? Sun : Moon}
            label={t(isDark ? 'theme.light' : 'theme.dark')}
            onPress={props.onToggleTheme}
          />
          <ToolButton icon={Globe} label={t('config.language')} onPress={props.onOpenLanguage} />
        </Box>
      </Box>
    </Box>
  );
}

/**
 * Gives the segments in the order in which they are drawn. The switch goes by their number and the
 * geometry by whether onStocks is there; both rest on the same prop and so agree.
 */
function useSegments(props: WalletSocialModeTabsProps): ModeSegment[] {
  const t = useT();
  const { mode, onStocks, unread, unreadUnknown } = props;
  // Without a label of its own, this segment is read out by its title.
  const wallet: ModeSegment = {
    key: 'wallet',
    title: t('tab.walletMode'),
    isSelected: mode === 'wallet',
    onPress: props.onWallet,
  };
  // The label carries the unread state in words: with 3 unread the count follows the title, with
  // an unknown total a text without a number does, and with a known 0 the title stands alone.
  const social: ModeSegment = {
    key: 'social',
    title: t('tab.socialMode'),
    accessibilityLabel: labelWithUnread(t, t('tab.socialMode'), unread, unreadUnknown),
    isSelected: mode === 'social',
    onPress: props.onSocial,
    unread,
    unreadUnknown,
  };
  // Testing the handler here also narrows its type, so that it can be passed as onPress below.
  if (!onStocks) return [wallet, social];
  const stocks: ModeSegment = {
    key: 'stocks',
    title: t('pelvastra.tradeStocks'),
    isSelected: mode === 'stocks',
    onPress: onStocks,
  };
  return [wallet, stocks, social];
}

interface ToolButtonProps {
  icon: IconGlyph;
  label: string;
  onPress: () => void;
}

/**
 * The button shows no text, so the label is its only name for a screen reader. Its width is the
 * constant that the geometry multiplies by four; another width here would make the row and the
 * switch disagree.
 */
function ToolButton({ icon, label, onPress }: ToolButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      onPress={onPress}
      className="items-center justify-center"
      style={{ width: HEADER_ACTION_WIDTH, height: HEADER_ACTION_HEIGHT }}
    >
      <Icon as={icon} size={22} className="text-fg-primary" />
    </Pressable>
  );
}
