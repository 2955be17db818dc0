/*
 * Shows the on-chain half of the home page: an activation card when there is a status for it, the
 * quick actions, and the header of the token list. The tokens themselves are not drawn here; when
 * there are none, a card with a spinner or an empty message takes their place. Handlers and flags
 * come from `home`.
 */
import { useClearTxRecords } from '@/features/history/useClearTxRecords';
import { PiWalletActivationCard } from '@/features/receive/PiWalletActivationCard';
import { useT } from '@/ui/i18n/t';
import { EmptyAssets } from '@/ui/placeholder/EmptyAssets';
import { useRootToast } from '@/ui/toast/useAppToast';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { useAppStore } from '@/wallet/store/appStore';
import { AssetBoxHeader } from '../list/AssetBoxHeader';
import { AssetListCard } from '../list/AssetListCard';
import { assetHomeLayoutStyles } from '../look/assetHomeStyles';
import { useAssetHomeTheme } from '../look/assetHomeTheme';
import { QuickActions } from './QuickActions';
import type { AssetHomeScreenState } from './useAssetHomeScreen';
import { useQuickActions } from './useQuickActions';

interface OnchainOverviewProps {
  home: AssetHomeScreenState;
  hasTokens: boolean;
}

/** What can be done on chain, and the head of the token list. */
export function OnchainOverview({ home, hasTokens }: OnchainOverviewProps) {
  // A missing status hides the whole card, so networks or accounts without one show no gap.
  const { activation } = home;
  return (
    <Box>
      {activation.status ? (
        <Box className="mb-[16px]">
          <PiWalletActivationCard
            status={activation.status}
            refreshing={activation.refreshing}
            onOpenGuide={() => home.setIsPiGuideOpen(true)}
            onRefresh={activation.refresh}
          />
        </Box>
      ) : null}
      <QuickActions actions={useQuickActions(home)} />
      <Box style={assetHomeLayoutStyles.sectionGap}>
        <TokenListHeader home={home} />
        {hasTokens ? null : <NoTokens isLoading={!home.initialCacheReady} />}
      </Box>
    </Box>
  );
}

function TokenListHeader({ home }: Pick<OnchainOverviewProps, 'home'>) {
  const t = useT();
  const { showToast } = useRootToast();
  // Selecting just this flag spares the header a render when other parts of the store change.
  const isDeveloper = useAppStore((state) => state.developerMode);
  // The hook runs on every render, as hooks must; the header gets its function only in developer
  // mode and with an account selected.
  const clearTxRecords = useClearTxRecords({
    onCleared: () => showToast(t('record.clearSuccess')),
  });
  return (
    <AssetBoxHeader
      onManagePress={home.onTokenManagement}
      onClearTransactions={isDeveloper && home.selectedAccount ? clearTxRecords : undefined}
    />
  );
}

/**
 * Until the first cache load is done, an empty list doesn't yet mean that the user has no tokens,
 * hence the spinner first.
 */
function NoTokens({ isLoading }: { isLoading: boolean }) {
  const t = useT();
  const theme = useAssetHomeTheme();
  return (
    <AssetListCard>
      {isLoading ? (
        <Box className="p-[24px]">
          <Spinner testID="asset-box-loading" color={theme.mutedText} />
        </Box>
      ) : (
        <EmptyAssets text={t('home.noAssetsFound')} className="py-[24px]" />
      )}
    </AssetListCard>
  );
}
