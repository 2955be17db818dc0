import type { FundingTransferState } from './createFundingTransfer';
import { PURCHASE_FIRST } from './deposit/recoverBeforePlatformDeposit';

const OUT_OF_TURN = ['RECOVERY_NONCE_CHANGED', 'RECOVERY_DISCOVERY_INCOMPLETE'];

/**
 * Whether a deposit failed because of another one, which is signed and was never sent: that one holds
 * its place in the order of transactions, and nothing but its owner's "continue" sends it.
 */
export function waitsForEarlierDeposit(state: FundingTransferState): boolean {
  const { error, record, pendingRequests } = state;
  const isOutOfTurn = error instanceof Error && OUT_OF_TURN.includes(error.message);
  return (
    isOutOfTurn &&
    pendingRequests.some(
      ({ direction, transferNo }) =>
        direction === 'deposit' && transferNo !== undefined && transferNo !== record?.transferNo,
    )
  );
}

/** The same of a deposit or of a purchase. */
export function waitsForEarlierPayment(state: FundingTransferState): boolean {
  const { error } = state;
  const isPurchaseFirst = error instanceof Error && error.message === PURCHASE_FIRST;
  return isPurchaseFirst || waitsForEarlierDeposit(state);
}
