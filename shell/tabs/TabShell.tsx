/*
 * Gathers what the tabs share, such as stock access, tab history, lock state and mode headers, and
 * hands it down through contexts around `WalletTabs`. The current path flows from the history to
 * the bar, while requests come back as callbacks that open a tab or the language sheet.
 */
import '@/ui/i18n/messages/stack';
import '@/ui/i18n/messages/tabs';
import '@/ui/i18n/messages/theme';
import { useState } from 'react';
import { isPelvastraTestEnabled } from '@/features/stocks/stockBuild';
import { PELVASTRA_MODE_PATH } from '@/features/stocks/stockMode';
import { useStockAccess } from '@/features/stocks/useStockAccess';
import { ModeHeadersContext, WalletSocialModeHeaderContext } from '@/frame/tabs/modeHeaderContexts';
import { Box } from '@/ui/toolkit/Box';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { TabPathContext } from './bar/WalletMessageTabBar';
import { useModeHeaders } from './header/useModeHeaders';
import { useOpenTab } from './navigation/useOpenTab';
import { useSocialTabPrewarm } from './navigation/useSocialTabPrewarm';
import { useTabHistory } from './navigation/useTabHistory';
import { StockModeFrame } from './StockModeFrame';
import { WalletTabs } from './WalletTabs';

/** The wallet's tabs, with the header of the mode they belong to. */
export function TabShell() {
  const access = useStockAccess();
  // A test build offers the stocks whatever the access says.
  const hasStocks = isPelvastraTestEnabled() || access === 'allowed';
  const history = useTabHistory(hasStocks);
  // Until the lock store has loaded, the app counts as locked, so neither the prewarming nor the
  // stock page gets its go-ahead too early.
  const isUnlocked = useAppLockStore((lock) => lock.hasHydrated && !lock.isLocked);
  const openTab = useOpenTab();
  useSocialTabPrewarm(isUnlocked);

  const [wantsLanguageSheet, setWantsLanguageSheet] = useState(false);
  const isInStocks = hasStocks && history.tabPath === PELVASTRA_MODE_PATH;
  const canShowSheet = isInStocks && isUnlocked;
  // Drops the wish during render once the user leaves the stocks or the app locks; otherwise the
  // sheet would open by itself on return. After the reset the condition is false, so the renders
  // do not loop.
  if (wantsLanguageSheet && !canShowSheet) setWantsLanguageSheet(false);

  const headers = useModeHeaders({
    history,
    hasStocks,
    onOpenStocksLanguage: () => setWantsLanguageSheet(true),
  });
  return (
    <TabPathContext value={history.tabPath}>
      <ModeHeadersContext value={headers}>
        <WalletSocialModeHeaderContext value={headers.social}>
          <StockModeFrame
            access={access}
            canRun={hasStocks && isUnlocked}
            onReturnToWallet={() => openTab(history.wallet)}
            isLanguageSheetOpen={wantsLanguageSheet && canShowSheet}
            onCloseLanguageSheet={() => setWantsLanguageSheet(false)}
          >
            <Box className="flex-1 bg-brand-page-bg">
              <WalletTabs hasStocks={hasStocks} />
            </Box>
          </StockModeFrame>
        </WalletSocialModeHeaderContext>
      </ModeHeadersContext>
    </TabPathContext>
  );
}
