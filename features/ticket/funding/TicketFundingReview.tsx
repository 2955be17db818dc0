/*
 * Shows the direction, amount and both ends of a transfer before it is confirmed. All wording
 * follows from the outgoing flag, while the amount is printed as it was given, with no rounding or
 * check.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { FigureLine } from '../conversion/FigureLine';
import { transferEnds } from './transferEnds';

/** The last look at what will be moved. */
export function TicketFundingReview({ outgoing, amount }: { outgoing: boolean; amount: string }) {
  const t = useT();
  // The two ends are account names that complete a message key, so each possible name needs its
  // own ticketTransfer message.
  const { from, to } = transferEnds(outgoing);
  return (
    <Box className="gap-[10px]">
      <FigureLine
        label={t('ticketTransfer.direction')}
        value={t(outgoing ? 'ticketTransfer.withdrawal' : 'ticketTransfer.deposit')}
      />
      <FigureLine label={t('ticketTransfer.amount')} value={`${amount} USDT`} />
      <FigureLine label={t('ticketTransfer.from')} value={t(`ticketTransfer.${from}`)} />
      <FigureLine label={t('ticketTransfer.to')} value={t(`ticketTransfer.${to}`)} />
      <Text className="text-[12px] leading-[17px] text-fg-secondary">
        {t(outgoing ? 'ticketTransfer.withdrawConfirmHint' : 'ticketTransfer.depositConfirmHint')}
      </Text>
    </Box>
  );
}
