import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketVideo';
import '@/ui/i18n/messages/ticketYield';
import { useContentLocale } from './shared/useContentLocale';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';
import { VideoContent } from './video/VideoContent';

/** The video that has to be watched for the day's yield. */
export function TicketVideoScreen() {
  const funds = useTicketFundsSession();
  const locale = useContentLocale();
  const key = `${useFundsContentKey(funds)}:${locale ?? ''}`;
  return <VideoContent key={key} funds={funds} locale={locale} />;
}
