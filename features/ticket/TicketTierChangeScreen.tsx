import '@/ui/i18n/messages/ticketTierChange';
import { TierChangeContent } from './conversion/TierChangeContent';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

/** Where T2 and T3 Tickets become T1. */
export function TicketTierChangeScreen() {
  const funds = useTicketFundsSession();
  return <TierChangeContent key={useFundsContentKey(funds)} funds={funds} />;
}
