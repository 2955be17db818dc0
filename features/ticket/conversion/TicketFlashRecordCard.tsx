/*
 * Shows one purchase as a card: a heading with the assets and the status, two figures, and a row
 * that folds the details in and out. The card works out the source name once and passes it to the
 * heading and the details, so they cannot disagree. Quantity and unit follow the record's basis,
 * and the layout follows window width, text size and the length of the total.
 */
import BigNumber from 'bignumber.js';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { AssetCard } from '../asset-views/AssetCard';
import { formatTicketTime } from '../shared/ticketClock';
import { TicketAssetIcon } from '../TicketAssetIcon';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { FlashRecordDetails } from './FlashRecordDetails';
import type { TicketFlashRecord } from './flashRecords';

/**
 * These three limits are exclusive: a window of exactly 360, a font scale of exactly 1.15 or a
 * total of exactly 14 characters still keeps the figures side by side.
 */
const NARROW_WINDOW = 360;
const LARGE_TEXT = 1.15;
const LONG_TOTAL = 14;

/** One purchase of Tickets, with its details folded away. */
export function TicketFlashRecordCard({ record }: { record: TicketFlashRecord }) {
  const t = useT();
  // Kept per card, so several can be open at once. The history list keys cards by record id and
  // its page by page number, so a refresh leaves a card open and another page starts with all of
  // them folded.
  const [isExpanded, setExpanded] = useState(false);
  const { width } = useWindowDimensions();
  const fontScale = useFontScale();
  // While status is 'frozen' the amount is labelled as a frozen total; under the other statuses it
  // is labelled as the total paid.
  const { status, quantity, totalPay, basis, sourceToken } = record;
  const source = sourceToken === 'TICKET_CASH' ? 'Ticket Cash' : 'PTS';
  // The basis decides what quantity counts: Tickets for 't1_entitlement_v1', shares otherwise.
  // Showing 40000 shares as Tickets would badly overstate the purchase.
  const unit = t(
    basis === 't1_entitlement_v1' ? 'ticketFlash.ticketUnit' : 'ticketFlash.shareUnit',
  );
  const total = formatTicketPoints(totalPay);
  // One reason is enough to stack. At width 390 and scale 1 a total of 6 characters stays in a
  // row, while one of 15 stacks. The length is taken before the source name is added, so the limit
  // covers the formatted number alone.
  const isStacked = width < NARROW_WINDOW || fontScale > LARGE_TEXT || total.length > LONG_TOTAL;
  return (
    <AssetCard>
      <Heading record={record} source={source} />
      <Box className={isStacked ? 'gap-[10px]' : 'flex-row gap-[12px]'}>
        <Figure
          label={t('ticketFlash.exchangeQuantity')}
          value={`${BigNumber(quantity).toFormat()} ${unit}`}
        />
        <Figure
          label={t(status === 'frozen' ? 'ticketFlash.frozenTotal' : 'ticketFlash.totalPay')}
          value={`${total} ${source}`}
        />
      </Box>
      <Pressable
        accessibilityLabel={t(isExpanded ? 'ticketFlash.hideDetails' : 'ticketFlash.details')}
        aria-expanded={isExpanded}
        onPress={() => setExpanded(!isExpanded)}
        className="min-h-[44px] flex-row flex-wrap content-center items-center justify-between gap-x-[8px] active:opacity-70"
      >
        <Text size="xs" className="text-fg-secondary">
          {formatTicketTime(record.createdAt)}
        </Text>
        <Box className="flex-row items-center gap-[4px]">
          <Text size="xs" className="text-fg-secondary">
            {t(isExpanded ? 'ticketFlash.collapse' : 'ticketFlash.viewDetails')}
          </Text>
          <Icon as={isExpanded ? ChevronUp : ChevronDown} size="sm" className="text-fg-muted" />
        </Box>
      </Pressable>
      {isExpanded ? <FlashRecordDetails record={record} source={source} /> : null}
    </AssetCard>
  );
}

interface HeadingProps {
  record: TicketFlashRecord;
  source: string;
}

/**
 * The left asset follows sourceToken and the right one follows basis; the two are read separately
 * because older shares have a name of their own.
 */
function Heading({ record: { basis, sourceToken, status }, source }: HeadingProps) {
  const t = useT();
  const { safetyAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  // Only 'credited' gets the accent. The same colour is used for the word and, at a tenth of its
  // opacity, for the ground behind it. The word is looked up by the status itself, so a new status
  // needs a message under ticketFlash.
  const color = status === 'credited' ? safetyAccent : secondary;
  return (
    <Box className="flex-row flex-wrap items-center gap-[6px]">
      <TicketAssetIcon asset={sourceToken === 'TICKET_CASH' ? 'cash' : 'pts'} size={24} badge />
      <Text size="sm" className="font-medium text-fg-primary">
        {source}
      </Text>
      <Icon as={ArrowRight} size="sm" className="text-fg-muted" />
      <Text size="sm" className="grow font-medium text-fg-primary">
        {basis === 't1_entitlement_v1' ? 'Ticket' : t('ticketFlash.legacyAsset')}
      </Text>
      <Box
        className="rounded-[8px] px-[8px] py-[3px]"
        style={{ backgroundColor: rgbaFromHex(color, 0.1) }}
      >
        <Text size="xs" style={{ color }}>
          {t(`ticketFlash.${status}`)}
        </Text>
      </Box>
    </Box>
  );
}

/**
 * min-w-0 with shrink lets a long value wrap inside its half of the row instead of pushing the
 * other figure out.
 */
function Figure({ label, value }: { label: string; value: string }) {
  return (
    <Box className="min-w-0 shrink grow gap-[2px]">
      <Text size="xs" className="text-fg-secondary">
        {label}
      </Text>
      <Text
        selectable
        className="font-semibold text-[15px] text-fg-primary"
        style={{ fontVariant: ['tabular-nums'] }}
      >
        {value}
      </Text>
    </Box>
  );
}
