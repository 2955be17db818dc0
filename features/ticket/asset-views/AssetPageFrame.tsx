/*
 * Lays out the scroll view the asset views share: header first, then the funds access and the
 * view's own content, with equal gaps between them. The access gets the page's funds controller
 * and learns through `hasNoBalances` that the balance is missing; its retry calls the page's
 * refresh.
 */
import type { ReactElement, ReactNode } from 'react';
import { type RefreshControlProps, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import type { AssetPage } from './useAssetPage';
import { useTicketAssetDetailVisual } from './useTicketAssetDetailVisual';

/**
 * Shared with the views, which pass it to their headers as the bleed over exactly this side
 * padding.
 */
export const ASSET_SIDE_GAP = 19;

interface AssetPageFrameProps {
  page: AssetPage;
  header: ReactNode;
  refreshControl?: ReactElement<RefreshControlProps>;
  children: ReactNode;
}

export function AssetPageFrame({ page, header, refreshControl, children }: AssetPageFrameProps) {
  const { bottom } = useSafeAreaInsets();
  const visual = useTicketAssetDetailVisual();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      refreshControl={refreshControl}
      style={{ flex: 1, backgroundColor: visual.page }}
      contentContainerStyle={{
        gap: 24,
        paddingHorizontal: ASSET_SIDE_GAP,
        paddingBottom: getSystemBottomInset(bottom) + 24,
      }}
    >
      {header}
      <TicketFundsAccess
        compact
        controller={page.funds}
        balanceUnavailable={page.hasNoBalances}
        onRetryBalance={() => void page.refresh()}
      />
      {children}
    </ScrollView>
  );
}
