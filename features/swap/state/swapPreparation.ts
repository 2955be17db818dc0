import { devWarn } from '@/api/log/developmentLog';
import { clock } from '@/platform/clock/clock';
import type { Authenticate } from '@/wallet/signing/walletAuthorization';
import type { BitgetSwapReview } from '../execution/bitgetSwapReview';
import { reviewBitgetSwap } from '../execution/reviewBitgetSwap';
import type { SwapScope } from '../execution/swapScope';
import { publicSwapError } from '../rules/publicSwapError';
import { getBitgetSwapInstruction } from '../service/getBitgetSwapInstruction';
import type { SwapQuote } from '../service/swapRecords';
import { ensureSwapWalletOwnership } from '../service/swapWalletOwnership';
import { measurePreparation } from './measurePreparation';
import { isWarm, type SwapWarmInputs, warmGasPrice, warmUp } from './swapWarmUp';

/** What a review must have left for the user to read and confirm it. */
export const LEAST_REVIEW_MS = 12_000;

/** The quote to trade; asked for a fresh one when the last has run out. */
export type QuoteSource = (fresh: boolean) => Promise<SwapQuote | null>;

export interface PreparationPorts {
  /** Changes with user, wallet and network. */
  viewKey: () => string;
  /** Changes with the trade's inputs. */
  contextKey: () => string;
  buildScope: (boundToContext: boolean) => SwapScope;
  authenticate: Authenticate;
  /** Whether the user agrees to prove the address. */
  confirmOwnership: () => Promise<boolean>;
}

export interface SwapPreparation {
  preload: () => void;
  /** Null when the quote lacks time. */
  prefetch: (quote: SwapQuote) => Promise<BitgetSwapReview | null> | null;
  prepare: (
    scope: SwapScope,
    getQuote: QuoteSource,
    shown: SwapQuote | null,
  ) => Promise<BitgetSwapReview>;
  reset: (keepWarm: boolean) => void;
}

interface SwapPrefetch {
  quoteId: string;
  inputKey: string;
  abort: AbortController;
  result: Promise<BitgetSwapReview | null>;
}

type Stage = 'join-warm' | 'ownership' | 'quote' | 'instruction' | 'simulation';

/** For failures that name no reason of their own. */
const STAGE_CODES: Readonly<Partial<Record<Stage, string>>> = {
  ownership: 'SWAP_OWNERSHIP_CHECK_UNAVAILABLE',
  quote: 'SWAP_UPSTREAM_UNAVAILABLE',
  instruction: 'SWAP_INSTRUCTION_UNAVAILABLE',
  simulation: 'SWAP_PREFLIGHT_CHECK_UNAVAILABLE',
};

/** Gets a trade ready for the user to confirm, most of it while the quote is being read. */
export function createSwapPreparation(ports: PreparationPorts): SwapPreparation {
  let warm: SwapWarmInputs | null = null;
  let prefetched: SwapPrefetch | null = null;

  function getWarm(): SwapWarmInputs {
    const viewKey = ports.viewKey();
    if (isWarm(warm, viewKey)) return warm;
    warm = warmUp(viewKey, ports.buildScope(false));
    return warm;
  }

  function findPrefetch(quote: SwapQuote): SwapPrefetch | null {
    const isSame = prefetched?.quoteId === quote.id && prefetched.inputKey === ports.contextKey();
    return isSame ? prefetched : null;
  }

  async function prepareAhead(quote: SwapQuote, signal: AbortSignal) {
    const scope = ports.buildScope(true);
    const inputs = getWarm();
    if ((await inputs.verified) !== true) return null;
    const requireCurrent = () => {
      scope.requireCurrent();
      if (signal.aborted) throw new Error('SWAP_SCOPE_CHANGED');
    };
    requireCurrent();
    if (!hasReviewTime(Date.parse(quote.expiresAt))) return null;
    const instruction = await measurePreparation('warm', 'instruction', () =>
      getBitgetSwapInstruction(quote, { requireCurrent, signal }),
    );
    return measurePreparation('warm', 'preflight', () =>
      reviewBitgetSwap({ ...scope, requireCurrent }, instruction, warmGasPrice(inputs)),
    );
  }

  function prefetch(quote: SwapQuote) {
    const known = findPrefetch(quote);
    if (known) return known.result;
    if (!hasReviewTime(Date.parse(quote.expiresAt))) return null;
    prefetched?.abort.abort();
    const abort = new AbortController();
    const result = prepareAhead(quote, abort.signal).catch((error: unknown) => {
      if (!abort.signal.aborted) devWarn('[swap.prefetch]', publicSwapError(error).message);
      return null;
    });
    prefetched = { quoteId: quote.id, inputKey: ports.contextKey(), abort, result };
    return result;
  }

  async function proveOwnership(scope: SwapScope, inputs: SwapWarmInputs): Promise<void> {
    if ((await inputs.verified) === true) return;
    const authenticate: Authenticate = async (run) => {
      scope.requireCurrent();
      const hasAgreed = await ports.confirmOwnership();
      scope.requireCurrent();
      if (!hasAgreed) throw new Error('WALLET_OWNERSHIP_AUTH_CANCELLED');
      return ports.authenticate(run);
    };
    await ensureSwapWalletOwnership({ scope, authenticate });
    scope.requireCurrent();
    inputs.verified = Promise.resolve(true);
  }

  async function prepareNow(
    scope: SwapScope,
    getQuote: QuoteSource,
    shown: SwapQuote | null,
    enter: <Result>(stage: Stage, step: () => Promise<Result>) => Promise<Result>,
  ): Promise<BitgetSwapReview> {
    const inputs = getWarm();
    const ahead = shown && findPrefetch(shown);
    const ready = ahead && (await enter('join-warm', () => ahead.result));
    scope.requireCurrent();
    if (ready && hasReviewTime(ready.terms.expiresAt)) return ready;

    await enter('ownership', () => proveOwnership(scope, inputs));
    scope.requireCurrent();
    let isRenewed = Boolean(ready);
    for (;;) {
      const quote = await enter('quote', () => getQuote(isRenewed));
      scope.requireCurrent();
      if (!quote) throw expired();
      try {
        const instruction = await enter('instruction', () =>
          getBitgetSwapInstruction(quote, { requireCurrent: scope.requireCurrent }),
        );
        const review = await enter('simulation', () =>
          reviewBitgetSwap(scope, instruction, warmGasPrice(inputs)),
        );
        if (hasReviewTime(review.terms.expiresAt)) return review;
        throw expired();
      } catch (error) {
        if (isRenewed || publicSwapError(error).message !== 'SWAP_QUOTE_EXPIRED') throw error;
        scope.requireCurrent();
        isRenewed = true;
      }
    }
  }

  async function prepare(scope: SwapScope, getQuote: QuoteSource, shown: SwapQuote | null) {
    let stage: Stage = 'ownership';
    const enter = <Result>(next: Stage, step: () => Promise<Result>) => {
      stage = next;
      return measurePreparation('tap', next === 'simulation' ? 'preflight' : next, step);
    };
    try {
      return await measurePreparation('tap', 'total', () =>
        prepareNow(scope, getQuote, shown, enter),
      );
    } catch (error) {
      const failure = publicSwapError(error);
      if (failure.message === 'WALLET_OWNERSHIP_AUTH_CANCELLED') throw failure;
      devWarn('[swap.prepare]', stage, failure.message);
      const code = failure.message === 'SWAP_NETWORK_CHECK_FAILED' && STAGE_CODES[stage];
      throw code ? new Error(code) : failure;
    }
  }

  function reset(keepWarm: boolean): void {
    if (!keepWarm) warm = null;
    prefetched?.abort.abort();
    prefetched = null;
  }

  const preload = () => {
    // After the caller's step: it is what the user waits for.
    void Promise.resolve()
      .then(getWarm)
      .catch(() => undefined);
  };
  return { preload, prefetch, prepare, reset };
}

export function hasReviewTime(expiresAt: number): boolean {
  return expiresAt - clock.now() > LEAST_REVIEW_MS;
}

function expired(): Error {
  return new Error('SWAP_QUOTE_EXPIRED');
}
