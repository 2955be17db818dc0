import type { Hex } from 'viem';
import type { Network } from '@/config/network';
import { fetchOpenTxs } from '@/payments/sent/openTxs';
import type { SentEvmTransaction } from '@/wallet/evm/sendTransaction';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import type { TransferExecutionPlan } from '../rules/executionPlan';

interface TransferSigner {
  walletId: string;
  accountId: string;
  address: string;
  privateKey: string;
}

export interface SentTransfer {
  hash: string;
  /** On EVM networks, the sender's transaction count that the transfer uses up. */
  nonce?: number;
}

/** Signs and sends. */
export async function executeTransferPlan(
  signer: TransferSigner,
  plan: TransferExecutionPlan,
): Promise<SentTransfer> {
  const { privateKey } = signer;
  switch (plan.kind) {
    case 'tron': {
      const { sendTronTransfer } = await import('@/wallet/tron/sendTransfer');
      return { hash: await sendTronTransfer(plan.params, privateKey, plan.approvedFee) };
    }
    case 'evm_native':
    case 'evm_token': {
      const { transferErc20, transferEth } = await import('@/wallet/evm/transfer');
      const { network } = plan.params;
      return withEvmSendLock({ address: signer.address, network }, async () => {
        const sentBefore = await listSentBefore(signer, network);
        return plan.kind === 'evm_native'
          ? transferEth({ ...plan.params, privateKey, sentBefore })
          : transferErc20({ ...plan.params, privateKey, sentBefore });
      });
    }
    case 'solana_native': {
      const { transferSol } = await loadSolanaChain();
      const { signature } = await transferSol({ ...plan.params, fromPrivateKey: privateKey });
      return { hash: signature };
    }
    case 'solana_token': {
      const { transferSplToken } = await loadSolanaChain();
      const { signature } = await transferSplToken({ ...plan.params, fromPrivateKey: privateKey });
      return { hash: signature };
    }
    case 'pi_native': {
      const { transferPi } = await import('@/wallet/pi/transfer');
      return transferPi({ ...plan.params, fromPrivateKey: privateKey });
    }
    case 'pi_token': {
      const { transferPiAsset } = await import('@/wallet/pi/transfer');
      return transferPiAsset({ ...plan.params, fromPrivateKey: privateKey });
    }
    case 'invalid':
      throw new Error('TRANSFER_HASH_MISSING');
  }
}

/**
 * Payments, and what has replaced them since: a node forgets the hash of one that was sped up. A
 * history that can't be read keeps nobody from paying: the node's own count remains.
 */
async function listSentBefore(
  { walletId, accountId, address }: TransferSigner,
  network: Network,
): Promise<SentEvmTransaction[]> {
  const scope = { walletId, accountId, address, network, requireCurrent: () => {} };
  const [open, replacements] = await Promise.all([
    fetchOpenTxs(accountId, network, address).catch(() => []),
    listRecoveryAttempts(scope).catch(() => []),
  ]);
  return [
    ...open.flatMap(({ tx_hash, ext: { nonce } }) =>
      nonce === undefined ? [] : [{ hash: tx_hash as Hex, nonce }],
    ),
    ...replacements.map(({ txHash, nonce }) => ({ hash: txHash, nonce })),
  ];
}
