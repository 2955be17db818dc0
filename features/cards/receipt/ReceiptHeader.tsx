/*
 * Tells the holder in a title, an icon and a sentence where the order stands. All three follow the
 * receipt's state, while the sentence also depends on the payment's standing, so two receipts in
 * the same state can read differently. Ended orders get a muted icon instead of the accent colour.
 * Physical cards get an extra note on their requirements until they are reserved.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import CircleX from 'lucide-react-native/icons/circle-x';
import Clock from 'lucide-react-native/icons/clock';
import TimerOff from 'lucide-react-native/icons/timer-off';
import Wallet from 'lucide-react-native/icons/wallet';
import { type Translate, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardOrder } from '../records/order';
import type { ReceiptState } from './receiptState';

/**
 * Indexed directly by the receipt's state, so it needs a key for each state that can occur; there
 * is no fallback icon.
 */
const ICONS = {
  pending_payment: Wallet,
  payment_submitted: Clock,
  payment_review: CircleAlert,
  payment_expired: TimerOff,
  closed: CircleX,
  reserved: CircleCheck,
};

export function ReceiptHeader({ order, receipt }: { order: UCardOrder; receipt: ReceiptState }) {
  const t = useT();
  const brand = useBrandTokens();
  // A closed or expired order counts as ended, which here changes the icon's colour and not its
  // shape.
  const { state, isEnded } = receipt;
  return (
    <Box className="gap-[10px]">
      <Box className="flex-row items-center gap-[10px]">
        <Text className={ucardStyles.eyebrow}>U CARD</Text>
        <Box className="h-[12px] w-px" style={{ backgroundColor: brand.sheetBorder }} />
        <Text className={ucardStyles.footnote}>{t('ucard.design.reservationReceipt')}</Text>
      </Box>
      <Box className={ucardStyles.row}>
        <Text accessibilityRole="header" className={`min-w-0 flex-1 ${ucardStyles.title}`}>
          {state === 'reserved' ? t('ucard.history.confirmed') : t(`ucard.status.${state}`)}
        </Text>
        <Icon
          as={ICONS[state]}
          size={28}
          className={isEnded ? 'text-fg-secondary' : 'text-brand-accent'}
        />
      </Box>
      <Text className={ucardStyles.body}>{helpText(t, order, receipt)}</Text>
      {order.cardType === 'physical' && state !== 'reserved' ? (
        <Text className={ucardStyles.footnote}>{t('ucard.physicalRequirements')}</Text>
      ) : null}
    </Box>
  );
}

/**
 * Has no default branch: each case returns, so a state added to the union without a case here
 * fails type checking instead of giving an empty text.
 */
function helpText(t: Translate, order: UCardOrder, { state, payment }: ReceiptState): string {
  // Comes before the switch because sending can overlap with any state: an order still in
  // pending_payment would otherwise ask for a payment that is already on its way.
  if (payment === 'beingSent') return t('ucard.paymentBeingSent');
  switch (state) {
    case 'pending_payment':
      return t('ucard.pendingHelp');
    case 'payment_submitted':
      // Only a submitted order tells these standings apart: overtaken and unsent have their own
      // texts, and any other standing gets the general one.
      if (payment === 'overtaken') return t('ucard.errors.paymentOvertaken');
      return payment === 'unsent' ? t('ucard.paymentUnsent') : t('ucard.design.submittedHelp');
    case 'payment_review':
      return t('ucard.reviewHelp');
    case 'payment_expired':
      return t('ucard.expiredHelp');
    case 'closed':
      return t('ucard.closedHelp');
    case 'reserved':
      return order.cardType === 'physical'
        ? t('ucard.history.confirmedPhysical')
        : t('ucard.history.confirmedVirtual');
  }
}
