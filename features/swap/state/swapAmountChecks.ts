import type { SwapToken } from '../service/swapRecords';
import type { SwapAmountPreset } from './nativeSwapController';
import { swapBalancePreset, toSwapUnits } from './swapInput';
import type { SwapMessageKey } from './swapMessageKeys';
import type { SwapBalance } from './useSwapBalance';

const PRESET_PERCENTS = [25, 50, 75, 100];

export function findInputError(
  amount: string,
  token: SwapToken | null,
  balance: SwapBalance | null,
): SwapMessageKey | null {
  // Nothing is wrong with a zero that is still being typed on.
  if (!token || /^[0.]*$/.test(amount)) return null;
  const units = toSwapUnits(amount, token.decimals);
  if (units === null) return 'invalidAmount';
  return balance && units > balance.balance ? 'insufficientBalance' : null;
}

/** Whether the coin may not last for the network fees; the review knows exactly. */
export function findBalanceNotice(
  units: bigint | null,
  token: SwapToken | null,
  balance: SwapBalance | null,
): SwapMessageKey | null {
  if (!token || !balance || units === null || units > balance.balance) return null;
  const spent = token.isNative ? units : 0n;
  return spent + balance.feeReserve > balance.coinBalance ? 'insufficientGas' : null;
}

export function listAmountPresets(
  token: SwapToken | null,
  balance: SwapBalance | null,
): SwapAmountPreset[] {
  return PRESET_PERCENTS.map((percent) => {
    if (!token || !balance) return { percent, value: null };
    const reserved = token.isNative ? balance.feeReserve : 0n;
    const available = balance.balance > reserved ? balance.balance - reserved : 0n;
    return { percent, value: swapBalancePreset(available, token.decimals, percent) };
  });
}
