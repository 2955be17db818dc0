/*
 * Hands the funds session and the content locale to the yield content and restarts it when the key
 * made of both changes.
 */
import '@/ui/i18n/messages/ticketAssets';
import '@/ui/i18n/messages/ticketVideo';
import '@/ui/i18n/messages/ticketYield';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { useContentLocale } from './shared/useContentLocale';
import { YieldContent } from './yield/YieldContent';

/** The market's day: its video, its yield and the calendar of both. */
export function TicketYieldScreen() {
  const funds = useTicketFundsSession();
  const locale = useContentLocale();
  // Without the locale in the key, state from one language would live on in the next.
  const key = `${useFundsContentKey(funds)}:${locale ?? ''}`;
  return <YieldContent key={key} funds={funds} locale={locale} />;
}
