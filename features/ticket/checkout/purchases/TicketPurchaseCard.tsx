/*
 * Draws an order as a card in one of two forms: short, with a button that leads to the order, or
 * with all its details in place of that button. Title, status, amount and order number are the
 * same in both. Many texts are looked up by keys built from the order's own values, so a new
 * status, product type or channel needs its messages too; the two imports for side effects bring
 * in those messages.
 */
import '@/ui/i18n/messages/ticketBoxes';
import '@/ui/i18n/messages/ticketPurchases';
import { AppButton } from '@/ui/buttons/AppButton';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { TicketBusinessNoText } from '../../shared/TicketBusinessNoText';
import type { BoxPurchase, BoxPurchaseStatus } from '../boxPurchase';
import { formatPurchaseTime, purchaseFields } from './purchaseFields';

/** Longer amounts are set smaller. */
const LONG_AMOUNT = 16;

interface TicketPurchaseCardProps {
  order: BoxPurchase;
  /** Shows all there is to know; else the card only leads there. */
  detail?: boolean;
  /**
   * Used only without `detail`. The short card shows its button even if this is left out.
   */
  onView?: () => void;
}

export function TicketPurchaseCard({ order, detail = false, onView }: TicketPurchaseCardProps) {
  const t = useT();
  const { orderNo, status, productType, quantity, ticketCount, channel } = order;
  const statusColor = useStatusColor(status);
  return (
    <Card className="gap-[10px] p-[16px]">
      <Box className="flex-row flex-wrap items-center justify-between gap-x-[12px] gap-y-[4px]">
        <Text className="text-[16px] font-semibold leading-[22px] text-fg-primary">
          {t(`ticketPurchases.products.${productType}`, { count: quantity })}
        </Text>
        <Text className="text-[13px] font-medium leading-[18px]" style={{ color: statusColor }}>
          {t(`ticketPurchases.statuses.${status}`)}
        </Text>
      </Box>
      <Amount order={order} />
      <Text className="text-[13px] leading-[18px] text-fg-secondary">
        {t('ticketPurchases.rights', { count: ticketCount })} ·{' '}
        {t(`ticketBoxes.channels.${channel}`)}
      </Text>
      <TicketBusinessNoText className="text-[12px] leading-[17px] text-fg-muted">
        {orderNo}
      </TicketBusinessNoText>
      {detail ? (
        <Details order={order} />
      ) : (
        <Box className="flex-row flex-wrap items-center justify-between gap-x-[12px]">
          <Text className="text-[12px] leading-[17px] text-fg-secondary">
            {formatPurchaseTime(order.createdAt)}
          </Text>
          <AppButton
            variant="ghost"
            size="sm"
            className="w-auto"
            text={t('ticketPurchases.view')}
            accessibilityLabel={`${t('ticketPurchases.view')} ${orderNo}`}
            onPress={onView}
          />
        </Box>
      )}
    </Card>
  );
}

/**
 * Failure and a payment under review stand out; every other status, 'completed' included, gets the
 * secondary text colour. Both token hooks run before the first return, as hooks must.
 */
function useStatusColor(status: BoxPurchaseStatus): string {
  const { errorAccent, accentHighlight } = useBrandTokens();
  const { secondary } = useTextTokens();
  if (status === 'failed') return errorAccent;
  return status === 'payment_review' ? accentHighlight : secondary;
}

/**
 * A granted order has no price to show: a text takes the place of the amount, the asset isn't
 * named, and there is nothing worth selecting to copy.
 */
function Amount({
  order: { paymentAsset, paymentAmount },
}: Pick<TicketPurchaseCardProps, 'order'>) {
  const t = useT();
  const isGranted = paymentAsset === 'JYX_GRANT';
  // Counts characters, with point and decimals: "1234567890123.00" has 16 and is still set large,
  // one more digit makes it small.
  const isLong = paymentAmount.length > LONG_AMOUNT;
  const size = isLong ? 'text-[16px] leading-[22px]' : 'text-[22px] leading-[30px]';
  return (
    <Box>
      <Text className="text-[12px] leading-[17px] text-fg-secondary">
        {t('ticketPurchases.amount')}
        {isGranted ? '' : ` · ${paymentAsset}`}
      </Text>
      <Text selectable={!isGranted} className={`font-semibold text-fg-primary ${size}`}>
        {isGranted ? t('ticketPurchases.granted') : paymentAmount}
      </Text>
    </Box>
  );
}

/**
 * Lists the rows that `purchaseFields` gives. Rows with null never get here, so the fallback text
 * is for an empty string, as the chain has when there is no snapshot.
 */
function Details({ order }: Pick<TicketPurchaseCardProps, 'order'>) {
  const t = useT();
  const { status, productType } = order;
  // Only a completed preorder has a notice of its own. Before completion it shares the notice of
  // its status with the other products.
  const isPreorder = status === 'completed' && productType === 'PREORDER';
  return (
    <Box className="gap-[10px]">
      <Text className="text-[13px] leading-[19px] text-fg-primary">
        {t(`ticketPurchases.notices.${isPreorder ? 'preorder' : status}`)}
      </Text>
      {purchaseFields(order).map(({ name, value }) => (
        <Box key={name} className="gap-[2px]">
          <Text className="text-[12px] leading-[17px] text-fg-secondary">
            {t(`ticketPurchases.fields.${name}`)}
          </Text>
          <Text selectable className="text-[13px] leading-[19px] text-fg-primary">
            {value || t('ticketPurchases.notRecorded')}
          </Text>
        </Box>
      ))}
    </Box>
  );
}
