/*
 * Draws one finished transfer as a card: an icon with a heading, then the Ticket count, box
 * number, recipient, points, time and request id. The optional direction decides both look and
 * heading, so the same card serves the moment after a transfer and the history list. It holds no
 * state; what it shows of the transfer comes from the receipt. The first two imports bind no name
 * and run for their side effects, so they must not be dropped as unused.
 */
import '@/ui/i18n/messages/ticketBoxes';
import '@/ui/i18n/messages/ticketBoxTransfer';
import ArrowDownRight from 'lucide-react-native/icons/arrow-down-right';
import ArrowUpRight from 'lucide-react-native/icons/arrow-up-right';
import Check from 'lucide-react-native/icons/check';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { TicketBusinessNoText } from '../shared/TicketBusinessNoText';
import { formatTicketTime } from '../shared/ticketClock';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import type { BoxTransferReceipt } from './boxTransferRecords';

/**
 * The keys are also the endings of message keys under ticketBoxTransfer, so a new kind needs an
 * icon here and a text there.
 */
const ICONS = { sent: ArrowUpRight, received: ArrowDownRight, completed: Check };

interface TicketBoxTransferReceiptProps {
  receipt: BoxTransferReceipt;
  /** Left out right after the transfer. */
  direction?: 'sent' | 'received';
}

export function TicketBoxTransferReceipt({ receipt, direction }: TicketBoxTransferReceiptProps) {
  const t = useT();
  const { accentHighlight, sheetBorder } = useBrandTokens();
  // The time is followed by the fixed text (UTC+8), which holds only as long as formatTicketTime
  // writes times of that zone.
  const { boxNo, ticketCount, recipientAddress, ptsAmount, transferredAt, requestId } = receipt;
  // Without a direction the kind is completed: a check mark, with icon and ring in the accent
  // colour. With "sent" it is the arrow up, the ring takes the sheet border colour and the icon
  // keeps its default.
  const kind = direction ?? 'completed';
  const caption = 'text-[12px] leading-[17px] text-fg-secondary';
  return (
    <Card className="gap-[10px] p-[16px]">
      <Box className="flex-row items-center gap-[12px]">
        <Box
          className="h-[40px] w-[40px] items-center justify-center rounded-full"
          style={{ borderColor: direction ? sheetBorder : accentHighlight, borderWidth: 1 }}
        >
          <Icon as={ICONS[kind]} color={direction ? undefined : accentHighlight} />
        </Box>
        <Box className="min-w-0 flex-1">
          <Text className="text-[16px] font-semibold leading-[22px] text-fg-primary">
            {t(`ticketBoxTransfer.${kind}`)}
          </Text>
          <Text className={caption}>{t('ticketBoxes.count', { count: ticketCount })}</Text>
        </Box>
      </Box>
      <TicketBusinessNoText className="text-[12px] leading-[17px] text-fg-muted">
        {boxNo}
      </TicketBusinessNoText>
      <Box className="gap-[2px]">
        <Text className={caption}>{t('ticketBoxTransfer.recipient')}</Text>
        <Text selectable className="text-[13px] leading-[19px] text-fg-primary">
          {recipientAddress}
        </Text>
      </Box>
      <Box className="gap-[2px]">
        <Text className={caption}>
          {t('ticketBoxTransfer.ptsTransferred', { amount: formatTicketPoints(ptsAmount) })}
        </Text>
        <Text className={caption}>{formatTicketTime(transferredAt)} (UTC+8)</Text>
        <Text selectable className={caption}>
          {t('ticketBoxTransfer.reference', { id: requestId })}
        </Text>
      </Box>
    </Card>
  );
}
