/*
 * Connects the swap paths to one SwapDesk, which all sessions share, so a quote made by one
 * request can be found by the next. The usual order is quote, transaction-preview, then
 * execution-instruction, the later two naming the quote by its id. Only the last looks at the
 * session, because it hands out the transaction itself.
 */
import type { Conditions } from '../conditions';
import { isRecord, parseJson, type StandinRequest } from '../http';
import type { Session } from '../wallet-core/deviceProof';
import { ApiCode, ApiRefusal } from '../wallet-core/envelope';
import type { WalletRegistry } from '../wallet-core/wallets';
import { findCatalogToken, listCatalog, SWAP_CHAIN_ID } from './catalog';
import { SwapDesk } from './SwapDesk';

/** The swap service, under the API's root. */
export function createSwapRoutes(conditions: Conditions, wallets: WalletRegistry) {
  const desk = new SwapDesk(conditions);

  return {
    'GET /swap/capabilities': () => ({
      provider: 'bitget-wallet-x',
      mode: 'instruction',
      enabled: true,
      reasonCode: null,
      chainIds: [SWAP_CHAIN_ID],
      tokenLookupChainIds: [SWAP_CHAIN_ID],
      transactionPreviewChainIds: [SWAP_CHAIN_ID],
      executionChainIds: [SWAP_CHAIN_ID],
      nativePreviewChainIds: [SWAP_CHAIN_ID],
      executionMinAmountSupported: true,
      quoteTtlSeconds: conditions.swap.quoteLife,
      platformFeeBps: 0,
    }),
    'GET /swap/tokens': (_session: Session, { query }: StandinRequest) => ({
      tokens: listCatalog(Number(query.get('chainId'))),
    }),
    'GET /swap/token': (_session: Session, { query }: StandinRequest) => {
      // A missing contract becomes an empty string and a missing chainId becomes 0; neither
      // matches a token, so the answer is 404.
      const address = query.get('contract') ?? '';
      const token = findCatalogToken(Number(query.get('chainId')), address);
      if (!token) throw new ApiRefusal(404, ApiCode.missing, 'SWAP_TOKEN_UNSUPPORTED');
      return token;
    },
    'POST /swap/quote': (_session: Session, request: StandinRequest) =>
      desk.quote(parseJson(request.body)),
    'POST /swap/transaction-preview': (_session: Session, request: StandinRequest) =>
      desk.preview(desk.find(bodyOf(request).quoteId)),
    'POST /swap/execution-instruction': ({ accountId }: Session, request: StandinRequest) => {
      const { quoteId, minDstAmount } = bodyOf(request);
      const quote = desk.find(quoteId);
      // The quote is looked up first, so an unknown or expired one is reported before the wallet
      // is. The account must have proved the wallet named in the quote, whichever session asked
      // for it.
      if (!wallets.isProved(accountId, quote.walletAddress)) {
        throw new ApiRefusal(403, ApiCode.permission, 'SWAP_WALLET_NOT_VERIFIED');
      }
      // Without a minDstAmount in the body, the quote's own minimum applies.
      return desk.instruct(quote, minDstAmount);
    },
  };
}

/**
 * A body that is not an object reads as an empty one, so its quoteId is undefined and ends as a
 * quote that was not found.
 */
function bodyOf(request: StandinRequest): Record<string, unknown> {
  const body = parseJson(request.body);
  return isRecord(body) ? body : {};
}
