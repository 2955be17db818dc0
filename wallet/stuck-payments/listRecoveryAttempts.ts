import type { Hex } from 'viem';
import { inJournal, readSaved } from './recoveryJournal';
import { type EvmRecoveryAttempt, toAttempt } from './recoveryRecord';
import type { EvmRecoveryScope } from './recoveryScope';

/** Every replacement that was signed for the address on its chain, in order. */
export function listRecoveryAttempts(scope: EvmRecoveryScope): Promise<EvmRecoveryAttempt[]> {
  return inJournal(async () => {
    scope.requireCurrent();
    return (await readSaved(scope)).map(toAttempt);
  });
}

/** The hashes of all replacements and of what they replace. */
export async function listRecoveryHashes(scope: EvmRecoveryScope): Promise<Hex[]> {
  const attempts = await listRecoveryAttempts(scope);
  return [...new Set(attempts.flatMap(({ txHash, originalTxHash }) => [txHash, originalTxHash]))];
}
