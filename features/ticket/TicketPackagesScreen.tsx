/*
 * Feeds the funds session into the packages content and ties the life of that content to a key
 * derived from the session.
 */
import '@/ui/i18n/messages/platformPanel';
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketPackages';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { PackagesContent } from './packages/PackagesContent';

/** Where points become packages, and what the packages have paid. */
export function TicketPackagesScreen() {
  const funds = useTicketFundsSession();
  // State inside the content is lost whenever this key changes.
  return <PackagesContent key={useFundsContentKey(funds)} funds={funds} />;
}
