import '@/ui/i18n/messages/platformPanel';
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketPackages';
import { PackagesContent } from './packages/PackagesContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

/** Where points become packages, and what the packages have paid. */
export function TicketPackagesScreen() {
  const funds = useTicketFundsSession();
  return <PackagesContent key={useFundsContentKey(funds)} funds={funds} />;
}
