/*
 * Brings together the funds session and the content locale for the yield history, which starts
 * afresh when either one changes its key.
 */
import '@/ui/i18n/messages/ticketAssets';
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketVideo';
import '@/ui/i18n/messages/ticketYield';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { useContentLocale } from './shared/useContentLocale';
import { YieldHistoryContent } from './yield/YieldHistoryContent';

/** What the Tickets have earned, day by day. */
export function TicketYieldHistoryScreen() {
  const funds = useTicketFundsSession();
  const locale = useContentLocale();
  // The missing locale becomes an empty part, so the key goes from 'a:' to 'a:en' when it arrives.
  const key = `${useFundsContentKey(funds)}:${locale ?? ''}`;
  return <YieldHistoryContent key={key} funds={funds} locale={locale} />;
}
