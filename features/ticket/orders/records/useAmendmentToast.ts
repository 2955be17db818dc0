/*
 * Shows a toast when an amendment reaches 'settled', and remembers which order it was for.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import type { TicketAmendment } from '../../shared/marketState';
import type { TicketOrder } from '../../shared/orderRecords';

/** Tells once for each order that its price was changed. */
export function useAmendmentToast({ phase, order }: TicketAmendment): void {
  const t = useT();
  const toast = useAppToast();
  const announcedId = useRef<string | null>(null);
  const settled = phase === 'settled' ? order : null;
  // An effect event sees the current t and toast, so they aren't dependencies and a change of
  // either doesn't run the effect again.
  const announce = useEffectEvent(({ id, price }: TicketOrder) => {
    // A new object for the same order runs the effect again, but ends here.
    if (id === announcedId.current) return;
    announcedId.current = id;
    toast.show({
      title: t('ticketAmend.success'),
      message: t('ticketAmend.successDescription', { price: price ?? '—' }),
    });
  });
  useEffect(() => {
    if (settled) announce(settled);
  }, [settled]);
}
