import '@/ui/i18n/messages/ticketBoxes';
import BigNumber from 'bignumber.js';
import { AppButton } from '@/ui/buttons/AppButton';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { TicketBusinessNoText } from '../shared/TicketBusinessNoText';
import { formatTicketTime } from '../shared/ticketClock';
import { TicketAssetIcon } from '../TicketAssetIcon';
import type { BoxTicket, TicketBox } from './boxRecords';

interface TicketBoxCardProps {
  box: TicketBox;
  /** Leads to the box; without it the card itself shows all Tickets. */
  onView?: () => void;
}

export function TicketBoxCard({ box, onView }: TicketBoxCardProps) {
  const t = useT();
  const { boxNo, orderNo, channel, status, createdAt, tickets } = box;
  const viewText = t(status === 'sealed' ? 'ticketBoxes.viewOpen' : 'ticketBoxes.viewResult');
  return (
    <Card className="gap-[10px] p-[16px]">
      <Box className="flex-row items-center gap-[12px]">
        <TicketAssetIcon asset="box" size={40} badge />
        <Box className="min-w-0 flex-1 gap-[2px]">
          <Box className="flex-row flex-wrap items-center justify-between gap-x-[12px] gap-y-[4px]">
            <Text className="text-[16px] font-semibold leading-[22px] text-fg-primary">
              {t('ticketBoxes.count', { count: tickets.length })}
            </Text>
            <StatusBadge status={status} />
          </Box>
          <TicketBusinessNoText className="text-[12px] leading-[17px] text-fg-muted">
            {boxNo}
          </TicketBusinessNoText>
        </Box>
      </Box>
      <Text className="text-[12px] leading-[17px] text-fg-secondary">
        {t(`ticketBoxes.channels.${channel}`)} · {formatTicketTime(createdAt)} (UTC+8)
      </Text>
      {onView ? (
        <AppButton
          variant="ghost"
          size="sm"
          text={viewText}
          accessibilityLabel={`${viewText} ${boxNo}`}
          onPress={onView}
        />
      ) : (
        <>
          <Text selectable className="text-[12px] leading-[17px] text-fg-secondary">
            {t('ticketBoxes.order', { order: orderNo })}
          </Text>
          <Box>
            {tickets.map((ticket, index) => (
              <TicketRow key={ticket.id} ticket={ticket} number={index + 1} />
            ))}
          </Box>
        </>
      )}
    </Card>
  );
}

function StatusBadge({ status }: Pick<TicketBox, 'status'>) {
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const isSealed = status === 'sealed';
  return (
    <Text
      className="text-[13px] font-medium leading-[18px] text-fg-secondary"
      style={isSealed ? { color: accentHighlight } : undefined}
    >
      {t(`ticketBoxes.statuses.${status}`)}
    </Text>
  );
}

/** `number`: the Ticket's place in the box, for as long as it has no other. */
function TicketRow({ ticket, number }: { ticket: BoxTicket; number: number }) {
  const t = useT();
  const { sheetBorder } = useBrandTokens();
  const { serialNo, tier, status, dailyRate, owned } = ticket;
  const rate = BigNumber(dailyRate).times(100).toFixed();
  const isGone = status === 'consumed' || !owned;
  return (
    <Box
      className="flex-row items-center gap-[12px] py-[10px]"
      style={{ borderTopColor: sheetBorder, borderTopWidth: 1 }}
    >
      <TicketAssetIcon asset={tier ?? 'ticket'} size={36} />
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Box className="flex-row flex-wrap items-baseline justify-between gap-x-[12px]">
          <Text className="text-[14px] font-semibold leading-[20px] text-fg-primary">
            {serialNo === null ? t('ticketBoxes.pendingNumber', { number }) : `#${serialNo}`}
          </Text>
          <Text className="text-[14px] font-medium leading-[20px] text-fg-primary">
            {tier ?? t('ticketBoxes.unrevealed')}
          </Text>
        </Box>
        <Text className="text-[12px] leading-[17px] text-fg-secondary">
          {status === 'sealed' ? t('ticketBoxes.sealedRight') : t('ticketBoxes.rate', { rate })}
        </Text>
        {isGone ? (
          <Text className="text-[12px] leading-[17px] text-fg-secondary">
            {t(status === 'consumed' ? 'ticketBoxes.consumed' : 'ticketBoxes.notOwned')}
          </Text>
        ) : null}
      </Box>
    </Box>
  );
}
