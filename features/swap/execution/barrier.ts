import { secureStore } from '@/platform/secure-store/secureStore';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import type { SwapBarrierRecord } from './journalRecords';
import { readSettlement } from './settlement';
import { readSignedTransaction } from './signedTransaction';
import { swapClient } from './swapClient';
import * as journal from './swapJournal';

/** Whether a barrier blocks no more: its transaction is settled, or was never sent. */
export async function barrierResolved(
  scope: EvmRecoveryScope,
  barrier: SwapBarrierRecord,
): Promise<boolean> {
  if (barrier.stage === 'resolved') return true;
  const owner = await journal.readOwner(scope, barrier);
  if (owner?.stage !== 'signed') {
    const { txHash } = barrier;
    const nonce = owner
      ? (await readSignedTransaction(owner.rawTransaction)).fields.nonce
      : undefined;
    const client = await swapClient(scope);
    if (!(await readSettlement(client, scope, { txHash, nonce }))) return false;
  }
  await resolve(scope, barrier);
  return true;
}

/** For whoever found out by itself that the transaction is settled. */
export async function resolveBarrierOf(scope: EvmRecoveryScope, txHash: string): Promise<void> {
  const barrier = await journal.barrier(scope);
  if (barrier?.stage === 'unknown' && barrier.txHash === txHash) await resolve(scope, barrier);
}

async function resolve(scope: EvmRecoveryScope, barrier: SwapBarrierRecord): Promise<void> {
  const resolved: SwapBarrierRecord = { ...barrier, stage: 'resolved' };
  // The next start of the app would find it out again.
  await secureStore.setWhileRunning(journal.barrierKey(scope), JSON.stringify(resolved));
  scope.requireCurrent();
}
