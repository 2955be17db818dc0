import { devLog } from '@/api/log/developmentLog';
import { TxStatus } from '@/config/network';
import { showToast } from '@/ui/toast/toasts';
import { checkTxStatus } from './checkTxStatus';
import type { CheckTxStatusPayload } from './taskRecord';

/** Follows a transaction to its end and tells the user, wherever in the app he is by then. */
export async function followSentTx(payload: CheckTxStatusPayload): Promise<void> {
  devLog('[TaskProvider] Handling checkTxStatus task', payload);
  const { transferToast } = payload;
  const outcome = await checkTxStatus(payload);
  if (outcome?.status === TxStatus.SUCCESS && transferToast) {
    showToast({ message: transferToast.successMessage });
  }
  // A time-out is no failure: the payment may still be on its way.
  if (outcome?.status === TxStatus.FAILED && transferToast?.failureMessage) {
    showToast({ message: transferToast.failureMessage, action: 'error' });
  }
}
