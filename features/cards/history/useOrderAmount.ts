import { useT } from '@/ui/i18n/t';
import type { UCardOrder } from '../records/order';

/** "10 USDT", or that the card is free. */
export function useOrderAmount({ receiptType, amount, paymentSnapshot }: UCardOrder): string {
  const t = useT();
  if (receiptType === 'free_reservation') return t('ucard.freeAmount');
  return `${amount} ${paymentSnapshot.asset}`;
}
