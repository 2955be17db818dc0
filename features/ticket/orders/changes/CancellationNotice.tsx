/*
 * Reports a single cancellation that is still being checked, has an open outcome or met a storage
 * error. The order number and the possible actions come from the `cancellation` object; a retry
 * goes through the parent, since it starts a new submission.
 */
import { useT } from '@/ui/i18n/t';
import type { TicketCancellation } from '../../shared/marketState';
import type { TicketOrder } from '../../shared/orderRecords';
import { TicketBusinessNoText } from '../../shared/TicketBusinessNoText';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { ChangeAction, ChangeNotice } from './ChangeNotice';

interface CancellationNoticeProps {
  cancellation: TicketCancellation;
  onRetry: (order: TicketOrder) => void;
}

/** A cancellation whose outcome isn't known. */
export function CancellationNotice({ cancellation, onRetry }: CancellationNoticeProps) {
  const { phase, pendingId, order, busy, canSubmit, recover } = cancellation;
  const t = useT();
  const theme = useTicketMarketTheme();
  // Other phases render nothing here, among them `settled`.
  if (phase !== 'recovering' && phase !== 'unknown' && phase !== 'storageError') return null;
  // The pending number comes first, as it can be known before the order itself has been loaded.
  const orderNo = pendingId ?? order?.id;
  // A storage error keeps its own title even while busy. Otherwise `busy` decides: phase `unknown`
  // with `busy` true reads `ticketCancel.checking`, and with `busy` false `ticketCancel.unknown`.
  // Retrying needs the loaded order and not just its number, so with a number alone the user can
  // merely check.
  const title = phase === 'storageError' ? phase : busy ? 'checking' : 'unknown';
  return (
    <ChangeNotice
      title={t(`ticketCancel.${title}`)}
      busy={busy}
      actions={
        busy ? null : (
          <>
            <ChangeAction text={t('ticketCancel.check')} onPress={recover} />
            {order?.canCancel && canSubmit ? (
              <ChangeAction text={t('ticketCancel.retry')} onPress={() => onRetry(order)} />
            ) : null}
          </>
        )
      }
    >
      {orderNo ? (
        <TicketBusinessNoText
          className="text-[12px] leading-[17px]"
          style={{ color: theme.secondary }}
        >
          {orderNo}
        </TicketBusinessNoText>
      ) : null}
    </ChangeNotice>
  );
}
