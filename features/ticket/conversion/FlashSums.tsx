/*
 * Shows principal, fee and total of a quote as three lines, and the time of crediting once there
 * is an offer.
 */
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { formatTicketTime } from '../shared/ticketClock';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { FigureLine } from './FigureLine';
import type { TicketFlashQuote } from './flashRecords';

interface FlashSumsProps {
  offer?: TicketFlashQuote;
  isQuoting: boolean;
}

/** What the typed quantity costs. */
export function FlashSums({ offer, isQuoting }: FlashSumsProps) {
  const t = useT();
  // isQuoting wins over the offer: figures from an earlier quantity give way to '…' until the new
  // quote is in. Without an offer the amount is undefined and formatTicketPoints chooses the text.
  const show = (amount?: string) => (isQuoting ? '…' : `${formatTicketPoints(amount)} PTS`);
  return (
    <Box className="gap-[8px]">
      <FigureLine label={t('ticketFlashForm.principal')} value={show(offer?.principal)} />
      <FigureLine label={t('ticketFlashForm.fee')} value={show(offer?.fee)} />
      <FigureLine label={t('ticketFlashForm.total')} value={show(offer?.totalPay)} isStrong />
      {offer ? (
        <FigureLine
          label={t('ticketFlashForm.creditAt')}
          value={formatTicketTime(offer.creditAt)}
        />
      ) : null}
    </Box>
  );
}
