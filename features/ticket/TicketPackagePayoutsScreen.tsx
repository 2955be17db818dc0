/*
 * Takes the funds session from its hook and renders the payouts of the packages with it.
 */
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketPackages';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { PayoutsContent } from './packages/PayoutsContent';

export function TicketPackagePayoutsScreen() {
  const funds = useTicketFundsSession();
  // A new key remounts the content, so its state starts over.
  return <PayoutsContent key={useFundsContentKey(funds)} funds={funds} />;
}
