/*
 * Renders the detail page of Ticket Cash, USDT or the RWA asset: balance, actions and movements
 * inside the shared frame. `useAssetPage` supplies one page object that the balance, the eye,
 * pull-to-refresh and the movement list work on, so they agree on what is hidden or empty. The
 * asset picks title, amount and actions through small lookup objects; an asset added to
 * `PlainAsset` needs an entry in each of them.
 */
import BigNumber from 'bignumber.js';
import { router } from 'expo-router';
import ChartCandlestick from 'lucide-react-native/icons/chart-candlestick';
import Package from 'lucide-react-native/icons/package';
import Wallet from 'lucide-react-native/icons/wallet';
import { RefreshControl } from 'react-native';
import { usePlatformWinddown } from '@/frame/winddown/usePlatformWinddown';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { type Translate, useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { type TicketAssetAction, TicketAssetActions } from '../TicketAssetActions';
import { AssetCard } from './AssetCard';
import { AssetMovements } from './AssetMovements';
import { ASSET_SIDE_GAP, AssetPageFrame } from './AssetPageFrame';
import { TicketAssetBalance } from './TicketAssetBalance';
import { TicketPageHeader } from './TicketPageHeader';
import { type AssetPage, useAssetPage } from './useAssetPage';

export type PlainAsset = 'cash' | 'usdt' | 'rwa';

interface PlainAssetViewProps {
  funds: TicketFundsController;
  asset: PlainAsset;
}

/** An asset of the funds account that has no more to it than a balance. */
export function PlainAssetView({ funds, asset }: PlainAssetViewProps) {
  const t = useT();
  const brand = useBrandTokens();
  const { platformBlocked } = usePlatformWinddown();
  const page = useAssetPage(funds, asset);
  // The control spins only for a later fetch of an enabled page; the first load, still pending,
  // leaves it at rest.
  const { isFetching, isPending } = page.account;
  const titles = { cash: 'Ticket Cash', usdt: 'USDT', rwa: t('ticketAssets.goldenRwa') };
  const title = titles[asset];
  const actions = listActions(asset, platformBlocked, t);
  return (
    <AssetPageFrame
      page={page}
      header={<TicketPageHeader title={title} asset={asset} bleed={ASSET_SIDE_GAP} />}
      refreshControl={
        <RefreshControl
          colors={[brand.accentHighlight]}
          tintColor={brand.accentHighlight}
          refreshing={page.enabled && isFetching && !isPending}
          onRefresh={() => void page.refresh()}
        />
      }
    >
      <AssetCard>
        <TicketAssetBalance
          label={t('ticketAssets.quantity')}
          amount={describeBalance(page, asset)}
          hidden={page.hidden}
          onToggle={page.toggleHidden}
        />
      </AssetCard>
      {actions.length > 0 ? <TicketAssetActions actions={actions} /> : null}
      {page.isEmpty ? null : (
        <AssetMovements
          page={page}
          asset={asset}
          title={t('ticketAssets.activity', { asset: title })}
          formatChange={asset === 'cash' ? formatTicketCashAmount : undefined}
          unit={() => title}
        />
      )}
    </AssetPageFrame>
  );
}

/**
 * Emptiness is tested first, so a known zero wins over the dash for balances that are missing.
 */
function describeBalance({ isEmpty, balances }: AssetPage, asset: PlainAsset): string {
  if (isEmpty) return '0.00';
  if (!balances) return '—';
  // `rwa` may be absent from the totals, and then only its own page shows the dash.
  const { ticketCash, usdt, rwa = '—' } = balances.totals;
  return { cash: formatTicketCashAmount(ticketCash), usdt, rwa }[asset];
}

function formatTicketCashAmount(amount: string): string {
  // Gives two decimals and rounds halves away from zero: '1.005' becomes '1.01' and '-1.005'
  // becomes '-1.01', so the movement list still finds the minus.
  return BigNumber(amount).toFixed(2, BigNumber.ROUND_HALF_UP);
}

/** Transfers end with the platform; the market outlives it. */
function listActions(asset: PlainAsset, isBlocked: boolean, t: Translate): TicketAssetAction[] {
  // Returns a handler, so the route is pushed on press and not while the actions are built.
  const open = (path: '/ticket/transfer' | '/ticket/trade' | '/ticket/packages') => () =>
    router.push(path);
  const transfer = {
    key: 'transfer',
    label: t('ticketAssets.transfer'),
    icon: Wallet,
    onPress: open('/ticket/transfer'),
  };
  const trade = {
    key: 'trade',
    label: t('ticketAssets.trade'),
    icon: ChartCandlestick,
    onPress: open('/ticket/trade'),
  };
  const packages = {
    key: 'packages',
    label: t('ticketAssets.viewPackages'),
    icon: Package,
    onPress: open('/ticket/packages'),
  };
  // With the platform blocked, USDT loses the transfer and keeps the trade. The empty list for
  // `rwa` makes the view leave out the action row.
  return { cash: [packages], usdt: isBlocked ? [trade] : [transfer, trade], rwa: [] }[asset];
}
