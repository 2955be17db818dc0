/*
 * Joins the funds session and the content locale and renders the video content for that pair.
 */
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketVideo';
import '@/ui/i18n/messages/ticketYield';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { useContentLocale } from './shared/useContentLocale';
import { VideoContent } from './video/VideoContent';

/** The video that has to be watched for the day's yield. */
export function TicketVideoScreen() {
  const funds = useTicketFundsSession();
  const locale = useContentLocale();
  // Either part remounts the content: with a funds key of 'a' and no locale this is 'a:', and
  // 'a:en' once 'en' arrives.
  const key = `${useFundsContentKey(funds)}:${locale ?? ''}`;
  return <VideoContent key={key} funds={funds} locale={locale} />;
}
