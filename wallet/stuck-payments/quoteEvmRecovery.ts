/*
 * Runs reading and pricing as one step of the journal's queue, so no other journal operation can
 * change the records in between. A first quote finds the nonce, and a second one is made with the
 * terms of earlier replacements if there are some.
 */
import { inJournal, readSaved } from './recoveryJournal';
import { type EvmRecoveryQuote, quoteEvmTransactionRecovery } from './recoveryQuote';
import { savedTerms } from './recoveryRecord';
import type { EvmRecoveryScope } from './recoveryScope';
import type { RecoveryAction } from './recoveryTransaction';

/** Prices a replacement above all that were signed for the same nonce. */
export function quoteEvmRecovery(
  scope: EvmRecoveryScope,
  txHash: string,
  action: RecoveryAction,
): Promise<EvmRecoveryQuote> {
  return inJournal(async () => {
    const records = await readSaved(scope);
    // The first quote tells the nonce.
    const quote = await quoteEvmTransactionRecovery(scope, txHash, action);
    const earlier = records.filter(({ nonce }) => nonce === quote.nonce);
    // One tracked record for the nonce is enough to demand a login, even for a cancel.
    if (earlier.some(({ fundingTracked }) => fundingTracked) && !scope.funding?.accessToken) {
      throw new Error('RECOVERY_FUNDING_LOGIN_REQUIRED');
    }
    // Without earlier terms a second quote would have nothing to add.
    if (earlier.length === 0) return quote;
    return quoteEvmTransactionRecovery(scope, txHash, action, earlier.map(savedTerms));
  });
}
