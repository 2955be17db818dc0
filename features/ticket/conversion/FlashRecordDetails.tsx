/*
 * Lists the figures, times and order number of one purchase, for the unfolded part of
 * TicketFlashRecordCard. The amounts paid carry the source name that the card has already worked
 * out, so both show the same currency. Lines whose value is unknown are either left out or say so,
 * depending on the field.
 */
import BigNumber from 'bignumber.js';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { TicketBusinessNoText } from '../shared/TicketBusinessNoText';
import { formatTicketTime } from '../shared/ticketClock';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { FigureLine } from './FigureLine';
import type { TicketFlashRecord } from './flashRecords';

interface FlashRecordDetailsProps {
  record: TicketFlashRecord;
  /** What was paid with. */
  source: string;
}

export function FlashRecordDetails({ record, source }: FlashRecordDetailsProps) {
  const t = useT();
  // The three absent cases differ. deliveredQuantity is compared with null, because 0 is a real
  // answer and must keep its line. A missing creditAt keeps its line with the text for an unknown
  // time, while a missing creditedAt drops the line, as nothing has been credited yet. With
  // BigNumber's default format a delivered 40000 reads 40,000.
  const { deliveredQuantity, creditAt, creditedAt } = record;
  return (
    <Box className="gap-[8px]">
      <FigureLine
        label={t('ticketFlash.principal')}
        value={`${formatTicketPoints(record.principal)} ${source}`}
      />
      <FigureLine
        label={t('ticketFlash.fee')}
        value={`${formatTicketPoints(record.fee)} ${source}`}
      />
      {deliveredQuantity === null ? null : (
        <FigureLine
          label={t('ticketFlash.delivered')}
          value={`${BigNumber(deliveredQuantity).toFormat()} ${t('ticketFlash.ticketUnit')}`}
        />
      )}
      <FigureLine label={t('ticketFlash.createdAt')} value={formatTicketTime(record.createdAt)} />
      <FigureLine
        label={t('ticketFlash.creditAt')}
        value={creditAt ? formatTicketTime(creditAt) : t('ticketFlash.unknownTime')}
      />
      {creditedAt ? (
        <FigureLine label={t('ticketFlash.creditedAt')} value={formatTicketTime(creditedAt)} />
      ) : null}
      <Box className="flex-row flex-wrap justify-between gap-x-[12px]">
        <Text size="sm" className="text-fg-secondary">
          {t('ticketFlash.orderNo')}
        </Text>
        <TicketBusinessNoText size="sm" className="shrink text-right text-fg-primary">
          {record.orderNo}
        </TicketBusinessNoText>
      </Box>
      {record.basis === 'legacy_standard_shares' ? (
        <Text size="xs" className="text-fg-secondary">
          {t('ticketFlash.basis')}
        </Text>
      ) : null}
    </Box>
  );
}
