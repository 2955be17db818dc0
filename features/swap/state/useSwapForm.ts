import { useState } from 'react';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { SwapToken } from '../service/swapRecords';
import type { SwapSide } from './nativeSwapController';
import { cleanSwapInput, truncateSwapInput } from './swapInput';

const USUAL_SLIPPAGE_BPS = 100;

export interface SwapLegs {
  src: SwapToken | null;
  dst: SwapToken | null;
}

interface SwapEntries {
  /** The scope that they were made in. */
  key: string;
  /** Absent until the user has chosen a token. */
  legs?: SwapLegs;
  amount: string;
  /** The preset that the amount came from. */
  percent: number | null;
}

/** What the user enters. Entries of another scope don't count, the tolerance does. */
export function useSwapForm(key: string, start: SwapLegs) {
  const [entries, setEntries] = useState<SwapEntries | null>(null);
  const [slippageBps, setSlippageBps] = useState(USUAL_SLIPPAGE_BPS);
  const current = entries?.key === key ? entries : { key, amount: '', percent: null };
  const legs = current.legs ?? start;

  const setLegs = (next: SwapLegs) => {
    const amount = truncateSwapInput(current.amount, next.src?.decimals);
    setEntries({ key, legs: next, amount, percent: null });
  };
  return {
    ...legs,
    amount: current.amount,
    percent: current.percent,
    slippageBps,
    setSlippageBps,
    reverse: () => setLegs({ src: legs.dst, dst: legs.src }),
    selectToken: (side: SwapSide, token: SwapToken) => {
      const other = side === 'src' ? legs.dst : legs.src;
      // The other side's token changes sides.
      const left = isSameHex(other?.address, token.address) ? legs[side] : other;
      setLegs(side === 'src' ? { src: token, dst: left } : { src: left, dst: token });
    },
    setAmount: (text: string) => {
      const amount = truncateSwapInput(cleanSwapInput(text), legs.src?.decimals);
      setEntries({ ...current, amount, percent: null });
    },
    applyPreset: (percent: number, amount: string) => setEntries({ ...current, amount, percent }),
  };
}
