/*
 * Turns a transaction that already has its hash into a pending history row, an optional feedback
 * message and a background task. The row is written without waiting for it, so the function can
 * return before it is stored.
 */
import { formatEther } from 'viem';
import { isRecord } from '@/api/isRecord';
import { devError } from '@/api/log/developmentLog';
import { type Network, TxStatus } from '@/config/network';
import { sendSecurityFeedback } from '@/payments/safety/sendSecurityFeedback';
import { insertTx } from '@/payments/sent/txRecords';
import type { TaskManager } from '@/payments/sent/useTaskManager';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { parseDappRpcQuantity } from './parseDappRpcQuantity';

interface SentDappTransaction {
  aiTradingBetaEnabled: boolean;
  currentEvmAddress: string;
  /** The page that asked for it. */
  currentUrl: string;
  enqueueTask: TaskManager['enqueueTask'];
  params: readonly unknown[];
  /** The analysis that the user was shown. */
  securityRequestId: string | null;
  selectedAccount: Pick<WalletAccountRow, 'id' | 'wallet_id'>;
  selectedNetwork: Network;
  txHash: string;
  /** The sender's transaction count that it uses up. */
  nonce: number;
}

/** Puts a sent transaction into the history and has it followed until it is confirmed. */
export function recordDappTransaction(sent: SentDappTransaction): void {
  const { selectedAccount, selectedNetwork: network, txHash } = sent;
  // Only the first parameter is read. If it isn't an object, the row is still written, with the
  // current address as sender, no recipient and a value of 0.
  const transaction = isRecord(sent.params[0]) ? sent.params[0] : {};
  const { from, to, data } = transaction;
  // A failed write is only logged, so the task below is queued even when the row is missing. A
  // value of "0xde0b6b3a7640000" is 10^18 and is stored as "1".
  insertTx({
    wallet_id: selectedAccount.wallet_id,
    wallet_account_id: selectedAccount.id,
    tx_hash: txHash,
    network,
    from_address: typeof from === 'string' && from ? from : sent.currentEvmAddress,
    to_address: typeof to === 'string' ? to : '',
    value: formatEther(parseDappRpcQuantity(transaction.value) ?? 0n),
    fee: '0',
    block_timestamp: 0,
    status: TxStatus.PENDING,
    ext: {
      type: 'dapp_transaction',
      dappUrl: sent.currentUrl,
      nonce: sent.nonce,
      ...(typeof data === 'string' && data && { method: data.slice(0, 10) }),
    },
  }).catch((error) => devError('Failed to insert dApp tx:', error));

  // With the beta off or no analysis at hand this is empty, and then neither the feedback nor the
  // task carries an id.
  const requestId = sent.aiTradingBetaEnabled ? sent.securityRequestId : null;
  if (requestId) {
    sendSecurityFeedback({ requestId, action: 'confirmed', txHash, txStatus: 'pending' });
  }
  sent.enqueueTask(
    'checkTxStatus',
    { txHash, network, ...(requestId && { securityRequestId: requestId }) },
    'low',
  );
}
