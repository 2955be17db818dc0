/*
 * Assembles the Ticket page from the shared frame. One page object, made here, goes to the frame,
 * the session banner, the value, the rewards and the movements, so they work on the same funds and
 * hidden state. The banner sits in the header slot below the page header, ahead of the funds
 * access that the frame inserts. Movements counted on the legacy balance carry an extra platform
 * label after the unit, so they can be told from the others.
 */
import { router } from 'expo-router';
import ChartCandlestick from 'lucide-react-native/icons/chart-candlestick';
import ChevronsUp from 'lucide-react-native/icons/chevrons-up';
import Zap from 'lucide-react-native/icons/zap';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { TicketAssetActions } from '../TicketAssetActions';
import { AssetMovements } from './AssetMovements';
import { ASSET_SIDE_GAP, AssetPageFrame } from './AssetPageFrame';
import { TicketPageHeader } from './TicketPageHeader';
import { TicketRewards } from './TicketRewards';
import { TicketSessionBanner } from './TicketSessionBanner';
import { TicketValue } from './TicketValue';
import { useAssetPage } from './useAssetPage';

/** The user's Tickets: their worth, their tiers and what they earn. */
export function TicketDetailView({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  // The movement list below is given the same asset name, which it needs for its labels.
  const page = useAssetPage(funds, 'ticket');
  return (
    <AssetPageFrame
      page={page}
      header={
        <>
          <TicketPageHeader title="Ticket" asset="ticket" bleed={ASSET_SIDE_GAP} />
          <TicketSessionBanner page={page} />
        </>
      }
    >
      <TicketValue page={page} />
      <TicketAssetActions
        equalWidth
        actions={[
          {
            key: 'flash',
            label: t('ticketAssets.flash'),
            icon: Zap,
            onPress: () => router.push('/ticket/flash?asset=pts'),
          },
          {
            key: 'trade',
            label: t('ticketAssets.trade'),
            icon: ChartCandlestick,
            onPress: () => router.push('/ticket/trade'),
          },
          {
            key: 'tier',
            label: t('ticketAssets.changeTier'),
            icon: ChevronsUp,
            // Tier changes live under the swap route, not under one named after tiers.
            onPress: () => router.push('/ticket/swap'),
          },
        ]}
      />
      <TicketRewards page={page} />
      <AssetMovements
        page={page}
        asset="ticket"
        title={t('ticketAssets.activity', { asset: 'Ticket' })}
        unit={({ quantityBasis }) =>
          quantityBasis === 'legacy_ticket_balance'
            ? `Ticket · ${t('ticketAssets.platformBalance')}`
            : 'Ticket'
        }
      />
    </AssetPageFrame>
  );
}
