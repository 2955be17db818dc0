/*
 * Runs the work that follows a transfer once its hash is known: the history record, the sender's
 * balances, wallet-core, the recent recipients, the security feedback and the queued status check.
 * The steps go through the local `start` helper, which launches them at once and turns a failure
 * into a log entry and a captured error with the transfer's details. They begin in source order
 * but then run side by side, so none may rely on the result of an earlier one.
 */
import { captureError } from '@/api/log/captureError';
import { devError } from '@/api/log/developmentLog';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import { sendSecurityFeedback } from '@/payments/safety/sendSecurityFeedback';
import { insertTokenTransferTx } from '@/payments/sent/txRecords';
import type { TaskManager } from '@/payments/sent/useTaskManager';
import { t } from '@/ui/i18n/t';
import { batchRefreshAccountBalances } from '@/wallet/balances/batchRefreshAccountBalances';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import { type ConfirmedTransfer, describeTransfer } from './confirmedTransfer';
import type { SentTransfer } from './executeTransferPlan';
import { useRecentAddressStore } from './recentAddressStore';
import { submitWalletCoreTransaction } from './submitWalletCoreTransaction';

/**
 * Starts what follows a payment, and waits for the history's record alone. Each step reports its own
 * failure, and the next one still runs: the payment is made.
 */
export function followTransfer(
  transfer: ConfirmedTransfer,
  sent: SentTransfer,
  enqueueTask: TaskManager['enqueueTask'],
): Promise<void> {
  const { fromAccount, network, toAddress, securityReqId } = transfer;
  const txHash = sent.hash;
  const start = (action: string, failure: string, work: () => unknown) => {
    // The async wrapper turns a synchronous throw in `work` into a rejection, so the one `catch`
    // handles both kinds. `work` runs up to its first await before `start` returns, which is why
    // the record insert begins ahead of the other steps.
    const run = async () => {
      await work();
    };
    // The error ends here, so `recorded` fulfils after a failed insert too: a caller can't
    // conclude from it that the record exists.
    return run().catch((error) => {
      devError(failure, error);
      const meta = { module: 'transfer', action, walletType: network };
      captureError(error, {
        ...buildWalletErrorMeta(error, meta),
        ...describeTransfer(transfer),
        txHash,
      });
    });
  };

  // First: it is all that this device will know of the payment, should the app end now.
  const recorded = start('insert_transfer_tx', 'Failed to insert transfer tx:', () =>
    insertTransferRecord(transfer, sent),
  );
  start('batch_refresh_balances', 'Failed to batch refresh balances after transfer:', () =>
    refreshSenderBalances(transfer),
  );
  start('submit_wallet_core_tx', 'Failed to submit transfer tx to wallet-core:', () =>
    submitWalletCoreTransaction(fromAccount, network, txHash),
  );
  start('add_recent_address', 'Failed to remember the recipient:', () =>
    useRecentAddressStore.getState().addAddress(network, toAddress),
  );
  start('send_security_feedback', 'Failed to send security feedback:', () => {
    // Without a request id there is no security check to answer, and the step ends as a success.
    if (!securityReqId) return;
    sendSecurityFeedback({
      requestId: securityReqId,
      action: 'confirmed',
      txHash,
      txStatus: 'pending',
    });
  });
  start('enqueue_status_check', 'Failed to queue the status check:', () => {
    // The texts are translated now, so the queued task carries finished strings in the language in
    // use at the time of sending.
    const transferToast = {
      successMessage: t('token.send.transferSuccess'),
      failureMessage: t('token.send.transferFailed'),
    };
    const securityRequestId = securityReqId ?? undefined;
    const payload = { txHash, network, securityRequestId, transferToast };
    enqueueTask('checkTxStatus', payload, 'low');
  });
  return recorded;
}

function refreshSenderBalances({ fromAccount, network }: ConfirmedTransfer): Promise<void> {
  // The snapshot is taken when the refresh starts, so tokens cached later are not part of it.
  return batchRefreshAccountBalances(fromAccount, getWalletCacheSnapshot().tokens, network);
}

function insertTransferRecord(
  transfer: ConfirmedTransfer,
  { hash, nonce }: SentTransfer,
): Promise<string> {
  const { fromAccount, network, toAddress, transferToken, sendAmount } = transfer;
  return insertTokenTransferTx({
    wallet_id: fromAccount.wallet_id,
    wallet_account_id: fromAccount.id,
    tx_hash: hash,
    network,
    from_address: fromAccount.address,
    to_address: toAddress,
    uiAmount: sendAmount,
    nonce,
    token: transferToken,
  });
}
