import { captureError } from '@/api/log/captureError';
import type { Network } from '@/config/network';
import { DEFAULT_STABLE_TOKENS } from '@/wallet/db/defaultStableTokens';
import { listNativeTokenSeeds } from '@/wallet/db/nativeTokenSeeds';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isNativeTokenAddress } from '@/wallet/format/tokenAddress';
import { fetchByTxHash, insertTokenTransferTx, type TokenTransferTx } from './txRecords';
import type { TaskManager } from './useTaskManager';

export interface SentPayment {
  walletId: string;
  accountId: string;
  /** The payer's. */
  address: string;
  network: Network;
  txHash: string;
  receiver: string;
  /** `NATIVE_TOKEN_ADDRESS` stands for the network's coin. */
  token: { address: string; symbol: string; decimals: number };
  /** In whole tokens. */
  amount: string;
  /** Where it is known. */
  nonce?: number;
}

/**
 * Puts an order's payment into the history and has it followed, so that later sends know of it. For
 * payments that a node has taken: one that none knows would hold every later send up. Never fails;
 * a payment that is recorded already stays as it is.
 */
export async function recordSentPayment(
  payment: SentPayment,
  enqueueTask: TaskManager['enqueueTask'],
): Promise<void> {
  const { network, txHash, receiver, amount, nonce } = payment;
  try {
    if (!(await fetchByTxHash(txHash))) {
      await insertTokenTransferTx({
        wallet_id: payment.walletId,
        wallet_account_id: payment.accountId,
        tx_hash: txHash,
        network,
        from_address: payment.address,
        to_address: receiver,
        uiAmount: amount,
        nonce,
        token: describeToken(payment),
      });
    }
    enqueueTask('checkTxStatus', { txHash, network, skipsActivityReport: true }, 'low');
  } catch (error) {
    captureError(error, { module: 'history', action: 'recordSentPayment', network, txHash });
  }
}

function describeToken({ network, token }: SentPayment): TokenTransferTx['token'] {
  if (isNativeTokenAddress(token.address)) {
    const coin = listNativeTokenSeeds(false).find((seed) => seed.network === network);
    return { id: coin?.id ?? token.address, network, name: token.symbol, ...token, is_native: 1 };
  }
  const known = DEFAULT_STABLE_TOKENS.find(
    ({ address, network: itsNetwork }) =>
      itsNetwork === network && isSameHex(address, token.address),
  );
  const { id = token.address, name = token.symbol } = known ?? {};
  return { id, network, name, ...token, is_native: 0 };
}
