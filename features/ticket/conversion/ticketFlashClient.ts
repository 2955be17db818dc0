import { walletCoreRequest } from '@/api/wallet-core/request';
import { TICKET_MARKET_PATH } from '../market/ticketMarketClient';
import { isTicketPage } from '../ticketValues';
import {
  parseTicketFlashPage,
  parseTicketFlashQuote,
  type TicketFlashPage,
  type TicketFlashQuote,
} from './flashRecords';

export async function fetchTicketFlashQuote(
  baseUrl: string,
  accessToken: string,
  quantity: number,
): Promise<TicketFlashQuote> {
  const path = `${TICKET_MARKET_PATH}flash/quote?sourceToken=PTS&ticketQty=${quantity}`;
  return parseTicketFlashQuote(await walletCoreRequest(path, { baseUrl, accessToken }), quantity);
}

export async function fetchTicketFlashOrders(
  baseUrl: string,
  accessToken: string,
  page: number,
): Promise<TicketFlashPage> {
  if (!isTicketPage(page)) throw new Error('Invalid Ticket flash page');
  const path = `${TICKET_MARKET_PATH}flash/orders?page=${page}`;
  return parseTicketFlashPage(await walletCoreRequest(path, { baseUrl, accessToken }), page);
}
