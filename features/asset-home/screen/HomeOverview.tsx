/*
 * Stacks the balance card, the account tabs, the card entry and one of two panels, all fed from
 * the `home` state that the screen hook returns. The tabs show only while the platform is open,
 * and `showsPlatform` picks the panel below them. It keeps no state itself: presses go back
 * through `home`.
 */
import { Platform } from 'react-native';
import { UCardEntry } from '@/features/cards/UCardEntry';
import { getCurrencySymbol } from '@/ui/format/numbers';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { assetHomeLayoutStyles } from '../look/assetHomeStyles';
import { PlatformAccountPanel } from '../panel/PlatformAccountPanel';
import { AssetBalanceCard } from '../summary/AssetBalanceCard';
import { AssetAccountTabs } from './AssetAccountTabs';
import { OnchainOverview } from './OnchainOverview';
import type { AssetHomeScreenState } from './useAssetHomeScreen';

interface HomeOverviewProps {
  home: AssetHomeScreenState;
  /**
   * Only passed on to the on-chain part, which shows a placeholder without tokens.
   */
  hasTokens: boolean;
}

/** All that stands above the token list. */
export function HomeOverview({ home, hasTokens }: HomeOverviewProps) {
  const { isPlatformOpen, platform, totals, fiatCurrency, hideBalance, setHideBalance } = home;
  const t = useT();
  // Without an account the panel is "empty", whatever the platform hook reports. Until the first
  // cache load is done, "loading" overrides this further down. So the order is: cache not ready,
  // "loading"; no account, "empty"; otherwise the hook's own status.
  const platformStatus = home.selectedAccount ? platform.status : 'empty';
  return (
    <Box>
      <AssetBalanceCard
        hideBalance={hideBalance}
        totalAssetValue={totals.total}
        currencySymbol={getCurrencySymbol(fiatCurrency)}
        currencyCode={fiatCurrency}
        onToggleBalance={() => setHideBalance(!hideBalance)}
        description={totals.description && t(totals.description)}
        showAccountBreakdown={isPlatformOpen}
        platformAssetValue={totals.platformValue}
        onchainAssetValue={totals.onchainValue}
        network={home.selectedNetwork}
        onNetworkPress={home.onSelectNetwork}
        // A page in a browser can't be pulled.
        onRefresh={Platform.OS === 'web' ? home.refreshAll : undefined}
      />
      {isPlatformOpen ? (
        <Box className="mt-[16px] mb-[4px]">
          <AssetAccountTabs value={home.tab} onChange={home.setTab} />
        </Box>
      ) : null}
      <Box style={assetHomeLayoutStyles.sectionGap}>
        <UCardEntry />
      </Box>
      <Box style={assetHomeLayoutStyles.sectionGap}>
        {home.showsPlatform ? (
          <PlatformAccountPanel
            status={home.initialCacheReady ? platformStatus : 'loading'}
            balances={platform.balances}
            funds={platform.funds}
            hideBalance={hideBalance}
            onRetryBalance={platform.refresh}
          />
        ) : (
          <OnchainOverview home={home} hasTokens={hasTokens} />
        )}
      </Box>
    </Box>
  );
}
