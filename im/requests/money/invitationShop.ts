/*
 * Offers the steps of buying an invitation code, bound to one shop scope: look at the state,
 * search candidates, lock a code, purchase, and look up the order. Each step sends its call
 * through callShop and parses the answer before the caller sees it. `purchase` takes a token and
 * not a code.
 */
import {
  type InvitationCandidates,
  type InvitationLock,
  type InvitationReceipt,
  type InvitationShopState,
  parseInvitationCandidates,
  parseInvitationLock,
  parseInvitationReceipt,
  parseInvitationState,
} from '@/im/model/money/invitationRecords';
import { callShop, type ShopScope } from './shopRequest';

export interface InvitationShopApi {
  state(): Promise<InvitationShopState>;
  candidates(query: string, refresh: boolean): Promise<InvitationCandidates>;
  /** Keeps a code for the user for a short time. */
  lock(code: string): Promise<InvitationLock>;
  purchase(token: string, requestId: string): Promise<InvitationReceipt>;
  /**
   * Takes the `requestId` given to `purchase`, so the caller should keep that id to ask how a
   * purchase ended.
   */
  order(requestId: string): Promise<InvitationReceipt>;
}

export function invitationShopApi(scope: ShopScope): InvitationShopApi {
  const get = (path: string) => callShop(scope, `/invitation${path}`);
  const post = (path: string, json: unknown) =>
    callShop(scope, `/invitation${path}`, { method: 'POST', json });
  return {
    state: async () => parseInvitationState(await get('/state')),
    candidates: async (query, refresh) =>
      parseInvitationCandidates(await post('/candidates', { query, refresh })),
    lock: async (code) => parseInvitationLock(await post('/lock', { code })),
    purchase: async (token, requestId) => {
      // The acknowledgement is always sent as true, so the caller must have it from the user
      // before calling.
      const request = { token, requestId, acknowledgedOldCodeInvalidation: true };
      return parseInvitationReceipt(await post('/purchase', request));
    },
    // Encoding keeps the id within one part of the path: 'a/b' becomes 'a%2Fb'.
    order: async (requestId) =>
      parseInvitationReceipt(await get(`/orders/${encodeURIComponent(requestId)}`)),
  };
}
