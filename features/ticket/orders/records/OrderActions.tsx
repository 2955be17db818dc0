/*
 * Offers amending and cancelling for one order. The cancellation may concern another order: if its
 * pending id is this one's, the cancel button gives way to one that checks the outcome, and
 * otherwise it is disabled until nothing is pending.
 */
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import type { TicketAmendment, TicketCancellation } from '../../shared/marketState';
import { TextButton } from './TextButton';

interface OrderActionsProps {
  /**
   * With 'A1' pending, the row of 'A1' shows the check button and the row of 'B2' a disabled
   * cancel button.
   */
  orderNo: string;
  cancellation: TicketCancellation;
  amendment: TicketAmendment;
  /** The list may be out of date. */
  isStale: boolean;
  onCancel: () => void;
  onAmend: () => void;
}

/** What can be done with an order that waits in the market. */
export function OrderActions(props: OrderActionsProps) {
  const { orderNo, cancellation, amendment, isStale, onCancel, onAmend } = props;
  const { pendingId, busy, canSubmit, recover } = cancellation;
  const t = useT();
  return (
    <Box className="flex-row flex-wrap">
      <TextButton
        text={t('ticketAmend.action')}
        disabled={!amendment.canSubmit || amendment.busy || amendment.intent !== null}
        onPress={onAmend}
      />
      {pendingId === orderNo ? (
        <TextButton
          text={t(busy ? 'ticketCancel.checking' : 'ticketCancel.check')}
          disabled={busy}
          onPress={recover}
        />
      ) : (
        <TextButton
          text={t('ticketCancel.action')}
          disabled={!canSubmit || isStale || pendingId !== null}
          onPress={onCancel}
        />
      )}
    </Box>
  );
}
