/*
 * Draws one order as a pressable row for two lists: 'cards', which presents it as a card awaiting
 * issuance, and 'orders', which shows its real status. The order's state is worked out once per
 * render and then steers the status text, the muted look of ended orders and the hint about the
 * next step. The amount, the hint and the date come from hooks, so they follow changes of language
 * and of a payment under way.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import CreditCard from 'lucide-react-native/icons/credit-card';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { usePaymentBeingSent } from '@/wallet/order-payments/usePaymentBeingSent';
import { UCardOrderFinish } from '../kit/UCardOrderFinish';
import type { UCardOrder } from '../records/order';
import { type UCardOrderState, ucardOrderState } from '../records/orderRules';
import { useOrderAmount } from './useOrderAmount';

interface OrderRowProps {
  order: UCardOrder;
  /**
   * In 'cards' the row has an icon, may show the finish of a virtual card, and carries a fixed
   * status text whatever the order's state is.
   */
  variant: 'cards' | 'orders';
  /** From the row above. */
  separated: boolean;
  disabled: boolean;
  /** The service's time in milliseconds. */
  now?: number;
  onPress: () => void;
}

export function OrderRow({ order, variant, separated, disabled, now, onPress }: OrderRowProps) {
  const t = useT();
  const brand = useBrandTokens();
  const amount = useOrderAmount(order);
  // Takes the time as well as the order, and the same result is handed to `useNextStep`, so the
  // status and the hint can't disagree within one render.
  const state = ucardOrderState(order, now);
  // Closed orders and those whose payment ran out get a lower, muted row, and their amount is
  // labelled as a quoted one.
  const isEnded = state === 'closed' || state === 'payment_expired';
  const isCard = variant === 'cards';
  const isPhysical = order.cardType === 'physical';
  const next = useNextStep(order, variant, state);
  return (
    <Pressable
      disabled={disabled}
      onPress={onPress}
      className={cn(
        'flex-row items-center gap-[12px] active:opacity-70',
        isEnded ? 'min-h-[60px] py-[12px]' : 'min-h-[76px] py-[16px]',
        separated && 'border-t-hairline',
      )}
      style={{ borderColor: brand.sheetBorder }}
    >
      {isCard ? <Icon as={CreditCard} size="lg" className="text-brand-accent" /> : null}
      <Box className="min-w-0 flex-1 gap-[6px]">
        <Box className="flex-row flex-wrap items-center justify-between gap-x-[12px] gap-y-[2px]">
          <Text
            className={cn(
              'font-semibold',
              isEnded ? 'text-[14px] text-fg-muted' : 'text-[16px] text-fg-primary',
            )}
          >
            {isPhysical ? t('ucard.physical') : t('ucard.virtual')}
          </Text>
          <Text
            className={cn(
              'text-[13px] leading-[18px]',
              isEnded ? 'text-fg-muted' : 'text-brand-accent',
            )}
          >
            {isCard ? t('ucard.history.pendingIssuance') : t(`ucard.status.${state}`)}
          </Text>
        </Box>
        {isCard && !isPhysical && order.cardFinish ? (
          <UCardOrderFinish finish={order.cardFinish} />
        ) : null}
        {next ? <Text className="text-[13px] leading-[19px] text-fg-secondary">{next}</Text> : null}
        <Box className="flex-row flex-wrap justify-between gap-x-[12px]">
          <Text className="text-[13px] leading-[19px] text-fg-secondary">
            {isEnded ? t('ucard.history.quotedAmount', { amount }) : amount}
          </Text>
          <Text className="text-[12px] leading-[19px] text-fg-muted">
            {useOrderDate(order.createdAt)}
          </Text>
        </Box>
      </Box>
      <Icon as={ChevronRight} size="sm" className="text-fg-muted" />
    </Pressable>
  );
}

/**
 * Picks the hint by priority: a payment being sent comes first, then the fixed text of the 'cards'
 * list, then the text for the order's state. Null leaves the line out of the row.
 */
function useNextStep(
  order: UCardOrder,
  variant: OrderRowProps['variant'],
  state: UCardOrderState,
): string | null {
  const t = useT();
  // Asked before any return, so that this hook runs on every render and in the same order, as
  // React requires. It also overrides the state, which may still say that a payment is due.
  if (usePaymentBeingSent(order.orderNo)) return t('ucard.paymentBeingSent');
  if (variant === 'cards') {
    return order.cardType === 'physical'
      ? t('ucard.history.physicalNext')
      : t('ucard.history.virtualNext');
  }
  // Partial on purpose: states without an entry, such as 'closed', have no next step and fall
  // through to null.
  const steps: Partial<Record<UCardOrderState, string>> = {
    pending_payment: t('ucard.checkAndPay'),
    payment_submitted: t('ucard.design.submittedHelp'),
    payment_review: t('ucard.reviewHelp'),
    reserved: t('ucard.reservationOnly'),
  };
  return steps[state] ?? null;
}

/** Days are counted where the service is. */
function useOrderDate(time: string): string {
  // The fixed time zone gives the same day on every device. An order made at 17:00 UTC shows the
  // following day, because it is already 01:00 in Shanghai. A `time` that can't be parsed makes
  // `format` throw a RangeError.
  return new Intl.DateTimeFormat(useLanguage(), {
    timeZone: 'Asia/Shanghai',
    year: 'numeric',
    month: 'short',
    day: 'numeric',
  }).format(new Date(time));
}
