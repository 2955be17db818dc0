import { clock } from '@/platform/clock/clock';
import { type GasPriceSource, preloadBitgetGasPrice } from '../execution/reviewBitgetSwap';
import type { SwapScope } from '../execution/swapScope';
import { isSwapWalletVerified } from '../service/swapWalletOwnership';
import { measurePreparation } from './measurePreparation';

const REUSE_MS = 20_000;
const GAS_PRICE_MS = 8_000;

/** What every trade needs and no quote changes. Null stands for a read that failed. */
export interface SwapWarmInputs {
  viewKey: string;
  started: number;
  verified: Promise<boolean | null>;
  gas: Promise<bigint | null>;
}

export function warmUp(viewKey: string, scope: SwapScope): SwapWarmInputs {
  const orNull = <Value>(stage: string, read: () => Promise<Value>) =>
    measurePreparation('warm', stage, read).catch(() => null);
  return {
    viewKey,
    started: clock.monotonicNow(),
    verified: orNull('ownership', () => isSwapWalletVerified(scope)),
    gas: orNull('gas-price', () => preloadBitgetGasPrice(scope)),
  };
}

export function isWarm(inputs: SwapWarmInputs | null, viewKey: string): inputs is SwapWarmInputs {
  return inputs?.viewKey === viewKey && clock.monotonicNow() - inputs.started < REUSE_MS;
}

/** Gives the price only while it is fresh, however long it takes to come. */
export function warmGasPrice({ started, gas }: SwapWarmInputs): GasPriceSource {
  const isFresh = () => clock.monotonicNow() - started <= GAS_PRICE_MS;
  return async () => {
    if (!isFresh()) return null;
    const price = await gas;
    return isFresh() ? price : null;
  };
}
