import { useEffect, useEffectEvent, useRef } from 'react';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import type { TicketOrderStatus } from '../../shared/orderRecords';
import type { TicketOrderPlacementController } from '../useTicketOrderPlacement';

/** The order is over, and not everything that was asked for was traded. */
const FAILED: readonly TicketOrderStatus[] = ['canceled', 'expired', 'rejected'];

/** Tells once what became of each request; then the next one may come. */
export function useOrderAnnouncement(placement: TicketOrderPlacementController): void {
  const { phase, intent, order } = placement;
  const t = useT();
  const toast = useAppToast();
  const announced = useRef('');

  const announce = useEffectEvent(() => {
    if (phase !== 'confirmed' || !intent || !order) return;
    if (announced.current !== intent.requestId) {
      announced.current = intent.requestId;
      const { status, price } = order;
      const isFailed = FAILED.includes(status);
      const statusText = t(`ticketTrade.statuses.${status}`);
      const isTitle = isFailed || status === 'filled';
      toast.show({
        action: isFailed && !intent.closing ? 'warning' : 'success',
        title: isTitle ? statusText : t('ticketPlacement.confirmed'),
        message: [
          ...(isTitle ? [] : [statusText]),
          t('ticketPlacement.fill', {
            filled: order.filledQuantity,
            remaining: order.remainingQuantity,
          }),
          price === null
            ? t('ticketOrder.marketPrice')
            : t('ticketPlacement.price', { value: price }),
        ].join(' · '),
      });
    }
    // Each time: an order that couldn't be put aside is confirmed anew.
    placement.acknowledge(intent.requestId);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these may be a new confirmation
  useEffect(() => announce(), [phase, order]);
}
