/*
 * Connects the funds session to the content that changes tiers.
 */
import '@/ui/i18n/messages/ticketTierChange';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { TierChangeContent } from './conversion/TierChangeContent';

/** Where T2 and T3 Tickets become T1. */
export function TicketTierChangeScreen() {
  const funds = useTicketFundsSession();
  // Input held by the content does not survive a change of this key.
  return <TierChangeContent key={useFundsContentKey(funds)} funds={funds} />;
}
