import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { clock } from '@/platform/clock/clock';
import type { BitgetSwapReview } from '../execution/bitgetSwapReview';
import { getSwapQuote } from '../service/getSwapQuote';
import type { SwapQuote, SwapQuoteRequest, SwapToken } from '../service/swapRecords';
import type { SwapPair } from './activeSwap';
import type { ScreenPresence } from './screenPresence';
import { swapErrorKey } from './swapErrorKey';
import type { SwapOperations } from './swapExecutionState';
import type { SwapMessageKey } from './swapMessageKeys';
import { hasReviewTime } from './swapPreparation';

export interface SwapTradeInput {
  /** Changes with pair, amount, tolerance, wallet and network. */
  key: string;
  /** Null while the trade is not complete. */
  request: SwapQuoteRequest | null;
  srcToken: SwapToken | null;
  dstToken: SwapToken | null;
  isMinimumSupported: boolean;
  execution: Pick<SwapOperations, 'prepareTrade' | 'confirmTrade'> &
    Pick<ScreenPresence, 'isInFront'>;
}

export interface SwapTradeState {
  /** The trade key that the rest belongs to. */
  key: string;
  quote: SwapQuote | null;
  /** When the quote runs out; brought forward where something else says so. */
  deadline: number | null;
  quoting: boolean;
  preparingReview: boolean;
  review: BitgetSwapReview | null;
  requestError: SwapMessageKey | null;
}

export interface SwapTrade {
  store: StoreApi<SwapTradeState>;
  update: (input: SwapTradeInput) => void;
  /** Null when there is none; the reason is published. */
  requestQuote: (isFresh: boolean) => Promise<SwapQuote | null>;
  openTrade: () => Promise<void>;
  closeTrade: () => void;
  confirmTrade: () => Promise<void>;
}

export const IDLE_TRADE: Omit<SwapTradeState, 'key'> = {
  quote: null,
  deadline: null,
  quoting: false,
  preparingReview: false,
  review: null,
  requestError: null,
};

/** One trade from its quote to the user's confirmation. Another key is another trade. */
export function createSwapTrade(initial: SwapTradeInput): SwapTrade {
  let input = initial;
  let asking: { abort: AbortController; quote: Promise<SwapQuote | null> } | null = null;
  let opening: symbol | null = null;
  const store = createStore<SwapTradeState>(() => ({ ...IDLE_TRADE, key: initial.key }));
  const { getState, setState } = store;

  const publish = (key: string, change: Partial<SwapTradeState>) => {
    if (key === getState().key) setState(change);
  };

  const fail = (key: string, operation: string, error: unknown, requestError: SwapMessageKey) => {
    captureError(error, { operation });
    publish(key, { requestError });
  };

  const expire = (key: string, quoteId: string) => {
    if (getState().quote?.id === quoteId) publish(key, { deadline: clock.now() });
  };

  /** The user has ended it, or has left: what was sent until then shows by itself. */
  const isDeparture = (messageKey: SwapMessageKey) =>
    messageKey === 'signatureCancelled' ||
    (messageKey === 'identityChanged' && !input.execution.isInFront());

  async function askForQuote(isFresh: boolean, signal: AbortSignal): Promise<SwapQuote | null> {
    const { key, request, srcToken, dstToken } = input;
    if (!request || !srcToken || !dstToken) return null;
    publish(key, { quoting: true, requestError: null, review: null });
    const requireCurrent = () => {
      if (signal.aborted) throw new Error('SWAP_SCOPE_CHANGED');
    };
    try {
      const wanted = isFresh ? { ...request, fresh: true } : request;
      const quote = await getSwapQuote(wanted, { requireCurrent, signal });
      requireCurrent();
      if (!isSameToken(quote.srcToken, srcToken) || !isSameToken(quote.dstToken, dstToken)) {
        throw new Error('SWAP_INVALID_RESPONSE');
      }
      publish(key, { quote, deadline: Date.parse(quote.expiresAt) });
      return quote;
    } catch (error) {
      if (!signal.aborted) fail(key, 'native_swap_quote', error, swapErrorKey(error));
      return null;
    } finally {
      if (!signal.aborted) {
        asking = null;
        publish(key, { quoting: false });
      }
    }
  }

  /** Whoever asks while a quote is on its way gets that one. */
  function requestQuote(isFresh: boolean): Promise<SwapQuote | null> {
    if (asking) return asking.quote;
    const abort = new AbortController();
    const quote = askForQuote(isFresh, abort.signal);
    asking = { abort, quote };
    return quote;
  }

  async function prepareReview(shown: SwapQuote | null, isQuoteStale: boolean): Promise<void> {
    const mine = Symbol('opening');
    opening = mine;
    const { key, execution } = input;
    publish(key, { preparingReview: true, requestError: null });
    const requireOpen = () => {
      if (opening !== mine) throw new Error('WALLET_OWNERSHIP_AUTH_CANCELLED');
    };
    const getQuote = async (isRenewal: boolean) => {
      requireOpen();
      const { quote, deadline } = getState();
      const isFresh = isRenewal || isQuoteStale;
      if (!isFresh && quote && deadline !== null && hasReviewTime(deadline)) return quote;
      return requestQuote(isFresh);
    };
    try {
      const review = await execution.prepareTrade(getQuote, shown, requireOpen);
      requireOpen();
      publish(key, { review });
      if (getState().quote?.id === review.quoteId) {
        publish(key, { deadline: review.terms.expiresAt });
      }
    } catch (error) {
      if (opening !== mine) return;
      const { quote, requestError } = getState();
      const messageKey = swapErrorKey(error);
      if (messageKey === 'expired' && quote) expire(key, quote.id);
      else if (!isDeparture(messageKey) && !requestError) {
        fail(key, 'native_swap_prepare_execution', error, messageKey);
      }
    } finally {
      if (opening === mine) {
        opening = null;
        publish(key, { preparingReview: false });
      }
    }
  }

  async function confirmTrade(): Promise<void> {
    const { review, quote } = getState();
    const { key, srcToken, dstToken, execution, isMinimumSupported } = input;
    if (!review || !srcToken || !dstToken) return;
    publish(key, { review: null, requestError: null });
    try {
      const pair = describePair(review, quote, srcToken, dstToken);
      await execution.confirmTrade(review, pair, isMinimumSupported);
      // The next trade needs terms of its own.
      publish(key, { quote: null, deadline: null });
    } catch (error) {
      const messageKey = swapErrorKey(error);
      const hasMoved = messageKey === 'feeChanged' || messageKey === 'termsChanged';
      if (isDeparture(messageKey) || key !== getState().key) return;
      if (messageKey === 'expired') expire(key, review.quoteId);
      else if (hasMoved && !review.terms.approvalRequired) {
        await prepareReview(null, messageKey === 'termsChanged');
      } else {
        const isRefused = messageKey === 'invalidResponse';
        const shown = isRefused ? 'confirmationRejected' : messageKey;
        fail(key, 'native_swap_confirm_execution', error, shown);
      }
    }
  }

  return {
    store,
    update: (next) => {
      input = next;
      if (next.key === getState().key) return;
      asking?.abort.abort();
      asking = null;
      opening = null;
      setState({ ...IDLE_TRADE, key: next.key });
    },
    requestQuote,
    openTrade: async () => {
      if (!opening) await prepareReview(getState().quote, false);
    },
    closeTrade: () => {
      opening = null;
      setState({ review: null, preparingReview: false });
    },
    confirmTrade,
  };
}

function isSameToken(quoted: SwapToken, selected: SwapToken): boolean {
  return (
    quoted.decimals === selected.decimals &&
    quoted.isNative === selected.isNative &&
    quoted.symbol === selected.symbol
  );
}

function describePair(
  { quoteId, terms }: BitgetSwapReview,
  quote: SwapQuote | null,
  srcToken: SwapToken,
  dstToken: SwapToken,
): SwapPair {
  const isQuoted = quote?.id === quoteId;
  return {
    from: srcToken.symbol,
    to: dstToken.symbol,
    details: {
      srcToken: pickToken(srcToken),
      dstToken: pickToken(dstToken),
      srcAmountUnits: terms.amount,
      quotedDstUnits: isQuoted ? BigInt(quote.dstAmount) : terms.minimum,
      routerAddress: terms.router,
    },
  };
}

function pickToken({ address, decimals, isNative }: SwapToken) {
  return { address, decimals, isNative };
}
