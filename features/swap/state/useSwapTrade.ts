import { useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createSwapTrade, IDLE_TRADE, type SwapTradeInput } from './swapTrade';
import { useHasPassed } from './useHasPassed';
import type { NativeSwapExecution } from './useNativeSwapExecution';

const QUOTE_DELAY_MS = 400;

interface SwapTradeOptions extends SwapTradeInput {
  execution: NativeSwapExecution;
  /** The user looks at the form, and nothing else is going on. */
  isFormInSight: boolean;
  /** The trade could be confirmed as it stands. */
  isSound: boolean;
}

/** Keeps a quote at hand while the form is in sight, and gets ready what a tap will need. */
export function useSwapTrade({ isFormInSight, isSound, ...input }: SwapTradeOptions) {
  const { key, request, execution } = input;
  const [trade] = useState(() => createSwapTrade(input));
  const published = useStore(trade.store);
  const shown = published.key === key ? published : { ...IDLE_TRADE, key };
  const { quote, deadline, review, preparingReview } = shown;
  const expired = useHasPassed(deadline);
  useLayoutEffect(() => trade.update(input));

  const isWatching = isFormInSight && !review && !preparingReview;
  const isQuoteWanted = isWatching && request !== null && (quote === null || expired);
  const { preloadTradeInputs, prefetchTrade } = execution;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another trade needs another quote.
  useEffect(() => {
    if (!isQuoteWanted) return;
    preloadTradeInputs();
    const timer = setTimeout(() => void trade.requestQuote(expired), QUOTE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [trade, key, isQuoteWanted, expired, preloadTradeInputs]);

  const isWorthPreparing = isWatching && isSound && !expired;
  useEffect(() => {
    if (isWorthPreparing && quote) prefetchTrade(quote);
  }, [isWorthPreparing, quote, prefetchTrade]);

  const { openTrade, closeTrade, confirmTrade } = trade;
  return { ...shown, expired, openTrade, closeTrade, confirmTrade };
}
