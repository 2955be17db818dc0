/*
 * Fetches the yield status and the pages of payouts with the caller's access token, and hands each
 * raw answer to its parser. Callers get checked data or a rejected promise.
 */
import { walletCoreRequest } from '@/api/wallet-core/request';
import { TICKET_MARKET_PATH } from '../market/ticketMarketClient';
import type { ContentLocale } from '../shared/useContentLocale';
import { isTicketPage } from '../ticketValues';
import { parseTicketYieldPayouts } from './parseTicketYieldPayouts';
import { parseTicketYieldStatus } from './parseTicketYieldStatus';
import type { TicketYieldPayoutPage, TicketYieldStatus } from './yieldRecords';

export async function fetchTicketYieldStatus(
  baseUrl: string,
  accessToken: string,
  locale: ContentLocale,
): Promise<TicketYieldStatus> {
  // The same locale goes into the query and to the parser, which refuses an answer in another
  // language.
  const path = `${TICKET_MARKET_PATH}yield/status?locale=${locale}`;
  return parseTicketYieldStatus(await walletCoreRequest(path, { baseUrl, accessToken }), locale);
}

export async function fetchTicketYieldPayouts(
  baseUrl: string,
  accessToken: string,
  page: number,
): Promise<TicketYieldPayoutPage> {
  // Checked before the request, so a bad page number rejects without reaching the service.
  if (!isTicketPage(page)) throw new Error('Invalid Ticket payout page');
  const path = `${TICKET_MARKET_PATH}yield/payouts?page=${page}`;
  return parseTicketYieldPayouts(await walletCoreRequest(path, { baseUrl, accessToken }), page);
}
