/*
 * Polls the node for the receipt of one transaction until the deadline, and passes the first one
 * found through verifySwapReceipt to get its status.
 */
import type { Hex } from 'viem';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import type { EvmClient } from '@/wallet/evm/client';
import { readReceipt } from '@/wallet/evm/confirmation';
import { verifySwapReceipt } from './swapReceipt';
import type { SwapScope } from './swapScope';

const POLL_MS = 900;

/** Undefined when none came in time. */
export async function waitForReceipt(
  client: EvmClient,
  scope: SwapScope,
  hash: Hex,
  waitMs: number,
): Promise<{ hash: Hex; status: string } | undefined> {
  const deadline = clock.monotonicNow() + waitMs;
  while (clock.monotonicNow() < deadline) {
    // A read that fails counts as no receipt yet, so one bad answer doesn't end the wait.
    const receipt = await readReceipt(client, hash).catch(() => undefined);
    scope.requireCurrent();
    if (receipt) return { hash, status: verifySwapReceipt(hash, receipt) };
    await delay(POLL_MS);
    scope.requireCurrent();
  }
  return undefined;
}
