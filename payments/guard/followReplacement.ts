import { captureError } from '@/api/log/captureError';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import {
  type EvmRecoveryRequest,
  signAndBroadcastEvmRecovery,
} from '@/wallet/stuck-payments/signAndBroadcastEvmRecovery';
import { settleEndedSwap } from './openSwaps';
import { settleForgottenTxs } from './settleForgottenTxs';
import { settleReplacedTxs } from './settleReplacedTxs';

const INTERVAL_MS = 10_000;
const PATIENCE_MS = 30 * 60_000;

/** Sends a replacement; the history follows, wherever in the app the user is by then. */
export async function submitReplacement(request: EvmRecoveryRequest): Promise<EvmRecoveryAttempt> {
  const attempt = await signAndBroadcastEvmRecovery(request);
  void followReplacement(request.scope, attempt);
  return attempt;
}

/** Catches up with what was mined while nobody looked. */
export function settleMissedTxs(
  scope: EvmRecoveryScope,
  attempts: readonly EvmRecoveryAttempt[],
  latestNonce: number,
): void {
  const closed = attempts.filter(({ nonce }) => nonce < latestNonce);
  settleReplacedTxs(scope, closed)
    // What a replacement has won is no longer open by then.
    .then(() => settleForgottenTxs(scope, latestNonce))
    .then(() => settleEndedSwap(scope))
    .catch((error) => captureError(error, { module: 'history', action: 'settleMissedTxs' }));
}

async function followReplacement(
  scope: EvmRecoveryScope,
  attempt: EvmRecoveryAttempt,
): Promise<void> {
  const end = clock.monotonicNow() + PATIENCE_MS;
  // Without an answer it is asked again.
  while (!(await settle(scope, attempt).catch(() => false))) {
    if (clock.monotonicNow() >= end) return;
    await delay(INTERVAL_MS);
  }
}

/** True once nothing is left open that the replacement may have ended. */
async function settle(scope: EvmRecoveryScope, attempt: EvmRecoveryAttempt): Promise<boolean> {
  const arePaymentsSettled = await settleReplacedTxs(scope, [attempt]);
  return (await settleEndedSwap(scope)) && arePaymentsSettled;
}
