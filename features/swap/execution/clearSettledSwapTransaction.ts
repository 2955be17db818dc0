import { secureStore } from '@/platform/secure-store/secureStore';
import * as journal from './swapJournal';
import type { SwapScope } from './swapScope';

/** Forgets a transaction whose end has been noted. A record that can't be read stays. */
export function clearSettledSwapTransaction(scope: SwapScope, txHash: string): Promise<void> {
  return journal.serialize(async () => {
    const hash = txHash.trim().toLowerCase();
    if (!hash) return;
    const record = await journal.read(scope).catch(() => null);
    if (record?.txHash === hash) await secureStore.remove(journal.key(scope));
    const barrier = await journal.barrier(scope).catch(() => null);
    if (barrier?.txHash === hash && barrier.stage === 'resolved') {
      await secureStore.remove(journal.barrierKey(scope));
    }
  });
}
