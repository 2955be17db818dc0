/*
 * Lists the transfers that were begun and haven't ended, each with a button that hands its intent
 * back to the parent. Nothing here moves money or keeps state: the list, the busy flag and the
 * handler all come in as props. Each row finds out for itself whether its payment is being sent
 * right now, and shows a status text in place of the button while it is.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { usePaymentBeingSent } from '@/wallet/order-payments/usePaymentBeingSent';
import { TicketBusinessNoText } from '../shared/TicketBusinessNoText';
import type { PlatformUSDTFundingIntent } from './platformUSDTFundingIntentStore';

interface TicketFundingPendingRequestsProps {
  requests: readonly PlatformUSDTFundingIntent[];
  /**
   * Disables the resume buttons of all rows together, not just that of the row at work.
   */
  busy: boolean;
  /**
   * Gets the whole intent, because a resumed transfer is looked up by its key and then compared by
   * direction and amount.
   */
  onResume: (intent: PlatformUSDTFundingIntent) => void;
}

/** What was interrupted, and the way on. */
export function TicketFundingPendingRequests(props: TicketFundingPendingRequestsProps) {
  const { requests, busy, onResume } = props;
  const t = useT();
  // Without requests the heading goes too, so no empty card is left on the page.
  if (requests.length === 0) return null;
  return (
    <Card className="gap-[12px] p-[16px]">
      <Text accessibilityRole="header" className="text-[15px] font-medium text-fg-primary">
        {t('ticketTransfer.pendingRequests')}
      </Text>
      {requests.map((intent) => (
        <PendingRequest
          key={intent.idempotencyKey}
          intent={intent}
          busy={busy}
          onResume={onResume}
        />
      ))}
    </Card>
  );
}

interface PendingRequestProps extends Pick<TicketFundingPendingRequestsProps, 'busy' | 'onResume'> {
  intent: PlatformUSDTFundingIntent;
}

function PendingRequest({ intent, busy, onResume }: PendingRequestProps) {
  const t = useT();
  // A hook can't be called inside the list's map, where the number of calls changes, so each row
  // is a component of its own.
  const isBeingSent = usePaymentBeingSent(intent.idempotencyKey);
  return (
    <Box className="flex-row items-center gap-[12px]">
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text size="sm" className="text-fg-primary">
          {t(`ticketTransfer.${intent.direction}`)} · {intent.amount} USDT
        </Text>
        <TicketBusinessNoText className="text-[11px] leading-[16px] text-fg-secondary">
          {intent.transferNo ?? intent.idempotencyKey}
        </TicketBusinessNoText>
        {isBeingSent ? null : (
          <Text className="text-[11px] leading-[16px] text-fg-secondary">
            {t('ticketTransfer.pendingHint')}
          </Text>
        )}
      </Box>
      {isBeingSent ? (
        <Text size="sm" className="text-fg-secondary">
          {t('ticketTransfer.beingSent')}
        </Text>
      ) : (
        <AppButton
          variant="ghost"
          size="sm"
          text={t('ticketTransfer.resume')}
          disabled={busy}
          onPress={() => onResume(intent)}
        />
      )}
    </Box>
  );
}
