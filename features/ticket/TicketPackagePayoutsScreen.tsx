import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketPackages';
import { PayoutsContent } from './packages/PayoutsContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

export function TicketPackagePayoutsScreen() {
  const funds = useTicketFundsSession();
  return <PayoutsContent key={useFundsContentKey(funds)} funds={funds} />;
}
