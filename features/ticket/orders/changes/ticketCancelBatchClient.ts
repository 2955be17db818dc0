/*
 * Sends the three batch requests and has each answer checked against the intent it was asked with,
 * so an answer for another batch or side throws instead of reaching the caller.
 */
import { walletCoreRequest } from '@/api/wallet-core/request';
import { TICKET_MARKET_PATH } from '../../market/ticketMarketClient';
import type { TicketCancelBatchIntent, TicketCancelBatchPage } from '../../shared/marketState';
import { parseTicketCancelBatch } from './parseTicketCancelBatch';

const PATH = `${TICKET_MARKET_PATH}cancel-batches`;

type BatchRequest = (intent: TicketCancelBatchIntent) => Promise<TicketCancelBatchPage>;

export interface TicketCancelBatchClient {
  fetch: BatchRequest;
  /** Makes the batch of all orders that can be cancelled now, and cancels none. */
  prepare: BatchRequest;
  /** Cancels the orders of one page. */
  execute: BatchRequest;
}

export function ticketCancelBatchClient(
  baseUrl: string,
  accessToken: string,
): TicketCancelBatchClient {
  const access = { baseUrl, accessToken };
  const pathOf = ({ batchId }: TicketCancelBatchIntent) => `${PATH}/${encodeURIComponent(batchId)}`;
  return {
    fetch: async (intent) => {
      const path = `${pathOf(intent)}?after=${encodeURIComponent(intent.after)}`;
      return parseTicketCancelBatch(await walletCoreRequest(path, access), intent);
    },
    prepare: async (intent) => {
      // The id made on the device goes out as the request id, and the answer must carry it as its
      // batch id. That is why a batch can be fetched even if this answer is lost.
      const body = { requestId: intent.batchId, side: intent.side };
      const answer = await walletCoreRequest(PATH, { ...access, method: 'POST', body });
      return parseTicketCancelBatch(answer, intent);
    },
    execute: async (intent) => {
      const path = `${pathOf(intent)}/execute`;
      const body = { after: intent.after };
      const answer = await walletCoreRequest(path, { ...access, method: 'POST', body });
      // The intent still holds the old cursor, so the answer must be the page just carried out;
      // its next cursor leads on.
      return parseTicketCancelBatch(answer, intent);
    },
  };
}
