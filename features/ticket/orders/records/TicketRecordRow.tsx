/*
 * Lays out one order or trade: a heading, three figures, the time, and details that open on a
 * press. Both kinds come through the same prop and are told apart by the fields they have:
 * 'amount' marks a trade, while 'status' and 'resumePending' are looked for separately. The
 * wording of units follows basisKey of the record's inventory basis in each part. The action is
 * built by the caller and only placed here.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { type ReactNode, useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { TicketOrder, TicketTrade } from '../../shared/orderRecords';
import { TicketBusinessNoText } from '../../shared/TicketBusinessNoText';
import { formatTicketTime } from '../../shared/ticketClock';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { basisKey } from './basisKey';
import { RecordFigure } from './RecordFigure';

interface RecordProps {
  /**
   * There is no common tag in this union, so a field that only one of the kinds has must be
   * checked with 'in' before it is read.
   */
  record: TicketOrder | TicketTrade;
}

/**
 * TicketRecords passes null as the action for a record that can't be changed; the time then stands
 * alone on its line.
 */
interface TicketRecordRowProps extends RecordProps {
  /** What can be done with an order that still waits. */
  action?: ReactNode;
}

/** One order or one trade. */
export function TicketRecordRow({ record, action }: TicketRecordRowProps) {
  const t = useT();
  const theme = useTicketMarketTheme();
  // Belongs to the single row, so several rows can be open at once. TicketRecords keys the rows by
  // record.id, which keeps an open row with its record when the list is sorted differently after a
  // reload.
  const [isExpanded, setExpanded] = useState(false);
  // The slice cuts five characters, the length of '2026-', whatever the year of the record is. It
  // relies on formatTicketTime starting with a four-digit year and one separator. The uncut time
  // stands in the details.
  return (
    <Box className="gap-[10px] border-b py-[12px]" style={{ borderColor: theme.border }}>
      <Heading record={record} />
      <Figures record={record} />
      <Box className="flex-row flex-wrap items-center justify-between">
        <Pressable
          accessibilityLabel={t(
            isExpanded ? 'ticketRecords.hideDetails' : 'ticketRecords.showDetails',
          )}
          aria-expanded={isExpanded}
          onPress={() => setExpanded(!isExpanded)}
          className="min-h-[44px] flex-row items-center gap-[4px] active:opacity-70"
        >
          <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
            {formatTicketTime(record.time).slice('2026-'.length)}
          </Text>
          <Icon as={isExpanded ? ChevronUp : ChevronDown} size="xs" color={theme.secondary} />
        </Pressable>
        {action}
      </Box>
      {isExpanded ? <Details record={record} /> : null}
    </Box>
  );
}

function Heading({ record }: RecordProps) {
  const { side, type, inventoryBasis } = record;
  const t = useT();
  const theme = useTicketMarketTheme();
  // Takes the place of the status text when true, whatever the status is.
  const isResuming = 'resumePending' in record && record.resumePending;
  // A record without a status field counts as 'filled', so it can use the same message lookup as
  // an order.
  const status = 'status' in record ? record.status : 'filled';
  // The accent colour is for what is under way: a 'partial' order gets it, an 'open' one only when
  // it is resuming.
  const isMoving = isResuming || status === 'partial';
  // The side is used as a message key and as the name of a theme colour. For 'buy' the label is
  // written in theme.buy on a ground of the same colour at 0.09 opacity.
  return (
    <Box className="gap-[4px]">
      <Box className="flex-row flex-wrap justify-between gap-x-[8px]">
        <Text className="text-[14px] font-semibold leading-[19px]" style={{ color: theme.primary }}>
          TICKET / USDT
        </Text>
        <Text
          className="text-[12px] font-medium leading-[19px]"
          style={{ color: isMoving ? theme.accent : theme.secondary }}
        >
          {t(isResuming ? 'ticketTrade.resuming' : `ticketTrade.statuses.${status}`)}
        </Text>
      </Box>
      <Box className="flex-row flex-wrap items-center gap-[8px]">
        <Text
          className="rounded-[4px] px-[6px] py-[1px] text-[12px] font-medium leading-[17px]"
          style={{ color: theme[side], backgroundColor: rgbaFromHex(theme[side], 0.09) }}
        >
          {t(`ticketTrade.${side}`)}
        </Text>
        <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
          {t(`ticketTrade.types.${type}`)}
        </Text>
        <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
          {t(`ticketRecords.basis.${basisKey(inventoryBasis)}`)}
        </Text>
      </Box>
    </Box>
  );
}

function Figures({ record }: RecordProps) {
  const t = useT();
  const key = basisKey(record.inventoryBasis);
  // Also narrows the type: amount can be read where this is true, filledQuantity where it is
  // false. TypeScript follows this only while isTrade is a const and record isn't reassigned.
  const isTrade = 'amount' in record;
  const quantityUnit = t(`ticketRecords.quantityUnit.${key}`);
  // The third figure changes its meaning with the kind of record. For a trade it is money in USDT;
  // for an order it is the filled part, in the unit of the quantity, so 2 filled of 5 can be
  // compared directly.
  return (
    <Box className="flex-row gap-[8px]">
      <RecordFigure
        label={t('ticketRecords.row.price')}
        // Only a market order has none.
        value={record.price ?? t('ticketTrade.types.market')}
        unit={t(`ticketRecords.priceUnit.${key}`)}
      />
      <RecordFigure
        label={t(isTrade ? 'ticketRecords.row.tradeQuantity' : 'ticketRecords.row.orderQuantity')}
        value={record.quantity}
        unit={quantityUnit}
        alignRight
      />
      <RecordFigure
        label={t(isTrade ? 'ticketRecords.row.amount' : 'ticketRecords.row.filled')}
        value={isTrade ? record.amount : record.filledQuantity}
        unit={isTrade ? 'USDT' : quantityUnit}
        alignRight
      />
    </Box>
  );
}

function Details({ record }: RecordProps) {
  const t = useT();
  const theme = useTicketMarketTheme();
  const color = { color: theme.secondary };
  // 'UTC+8' is fixed text and isn't derived from the time, so it is right only as long as
  // formatTicketTime writes that zone. A trade without a fee shows '—' for it; an order tells how
  // much is filled and how much remains.
  return (
    <Box
      className="gap-[4px] rounded-[10px] p-[10px]"
      style={{ backgroundColor: theme.surfaceMuted }}
    >
      <Text className="text-[11px] leading-[15px]" style={color}>
        {t('ticketRecords.row.identifier')}
      </Text>
      <TicketBusinessNoText className="text-[12px] leading-[17px]" style={{ color: theme.primary }}>
        {record.id}
      </TicketBusinessNoText>
      <Text selectable className="text-[12px] leading-[17px]" style={color}>
        {`${formatTicketTime(record.time, 'second')} · UTC+8`}
      </Text>
      <Text className="text-[12px] leading-[17px]" style={color}>
        {'amount' in record
          ? t('ticketTrade.tradeAmounts', { amount: record.amount, fee: record.fee ?? '—' })
          : t(`ticketRecords.remaining.${basisKey(record.inventoryBasis)}`, {
              filled: record.filledQuantity,
              remaining: record.remainingQuantity,
            })}
      </Text>
    </Box>
  );
}
