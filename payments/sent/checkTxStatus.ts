/*
 * Carries one sent transaction from its hash to a stored result and sets off what depends on it.
 * The result is stored before the lists are invalidated and the balances read again, because both
 * look at the stored row. From then on failures are caught or reported, so a caller gets a
 * rejection only from the waiting or the storing.
 */
import { captureError } from '@/api/log/captureError';
import { devError } from '@/api/log/developmentLog';
import { TxStatus } from '@/config/network';
import { isTron } from '@/config/networkFamilies';
import { sendSecurityFeedback } from '@/payments/safety/sendSecurityFeedback';
import type { ChainTxConfirmation } from '@/wallet/chainRecords';
import { useAppStore } from '@/wallet/store/appStore';
import { confirmSentTx } from './confirmSentTx';
import { postActivityTx } from './postActivityTx';
import { refreshSenderBalances } from './refreshSenderBalances';
import type { CheckTxStatusPayload } from './taskRecord';
import { invalidateTxListCaches } from './txListInvalidation';
import { updateTxConfirmationByHash } from './txRecords';

/** Waits for the transaction's end, stores it and tells whoever shows or counts on it. */
export async function checkTxStatus({
  txHash,
  network,
  securityRequestId,
  skipsActivityReport = false,
}: Omit<CheckTxStatusPayload, 'transferToast'>): Promise<ChainTxConfirmation | undefined> {
  /** What follows from a result must not undo it. */
  const reportFailure = (action: string) => (error: unknown) =>
    captureError(error, { module: 'task', action, network, txHash });

  const outcome = await confirmSentTx(network, txHash);
  // With no verdict nothing is written: the row keeps the status it had.
  if (!outcome) return undefined;
  const { status, gasUsed: fee, blockNumber } = outcome;
  await updateTxConfirmationByHash({ txHash, status, fee, blockNumber });

  // After a time-out neither the lists nor the balances have a new block to show.
  if (status !== TxStatus.TIMEOUT) {
    try {
      invalidateTxListCaches();
    } catch (error) {
      reportFailure('invalidateTxListCaches')(error);
    }
    // Not awaited, so the caller has the outcome before the new balance is in.
    refreshSenderBalances(network, txHash).catch(reportFailure('refreshSenderBalances'));
  }
  if (securityRequestId && useAppStore.getState().aiTradingBetaEnabled) {
    const txStatus = status === TxStatus.SUCCESS ? 'success' : 'failed';
    sendSecurityFeedback({ requestId: securityRequestId, action: 'confirmed', txHash, txStatus });
  }
  if (status === TxStatus.SUCCESS && !isTron(network) && !skipsActivityReport) {
    postActivityTx(txHash).catch((error) => devError('postActivityTx error:', error));
  }
  return outcome;
}
