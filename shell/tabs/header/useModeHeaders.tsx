/*
 * Builds one header for each of the three modes from a shared set of handlers. Changing mode goes
 * through openTab, while the settings pages are pushed over the current tab. The hooks run once
 * for all three, so the headers show the same unread count and theme.
 */
import { router } from 'expo-router';
import { PELVASTRA_MODE_PATH } from '@/features/stocks/stockMode';
import { useThemeTokenMode } from '@/ui/theme/themeContext';
import { useSetBootstrapColorMode } from '@/wallet/store/bootstrap';
import type { TabHistory } from '../navigation/tabHistory';
import { useOpenTab } from '../navigation/useOpenTab';
import { useHeaderUnread } from './useHeaderUnread';
import { WalletSocialModeTabs } from './WalletSocialModeTabs';

interface ModeHeaderOptions {
  history: TabHistory;
  hasStocks: boolean;
  /** The stock page must stay where it is, so its languages open in a sheet. */
  onOpenStocksLanguage: () => void;
}

/** The header of each mode. */
export function useModeHeaders({ history, hasStocks, onOpenStocksLanguage }: ModeHeaderOptions) {
  // These are paths, not headers: the tab on which each mode was last left, so that changing mode
  // returns there.
  const { wallet, social } = history;
  const openTab = useOpenTab();
  const mode = useThemeTokenMode();
  const setColorMode = useSetBootstrapColorMode();
  const common = {
    ...useHeaderUnread(),
    // After a visit to /discover, for example, this leads back to /discover and not to /home.
    onWallet: () => openTab(wallet),
    onStocks: hasStocks ? () => openTab(PELVASTRA_MODE_PATH) : undefined,
    onSocial: () => openTab(social),
    onToggleTheme: () => setColorMode(mode === 'dark' ? 'light' : 'dark'),
    onOpenLanguage: () => router.push('/config/language'),
    onOpenWallets: () => router.push('/config/wallet-management'),
    onNotifications: () => router.push('/config/messages'),
  };
  // In the stock header, onOpenLanguage must follow the spread, or the shared handler that pushes
  // a page would win.
  return {
    wallet: <WalletSocialModeTabs {...common} mode="wallet" />,
    social: <WalletSocialModeTabs {...common} mode="social" />,
    stocks: (
      <WalletSocialModeTabs {...common} mode="stocks" onOpenLanguage={onOpenStocksLanguage} />
    ),
  };
}
