/*
 * Sends a transfer plan on the chain that its kind names and gives back the hash. The chain's code
 * is loaded when a plan needs it, and the private key travels beside the plan, not in it. EVM
 * sends also pass through a lock per sender and network.
 */
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import type { TransferExecutionPlan } from '../rules/executionPlan';

/**
 * The address serves the EVM lock alone; the key does the signing.
 */
interface TransferSigner {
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
  // There is no default: under strict null checks, a new kind without a case is a type error.
  switch (plan.kind) {
    case 'tron': {
      const { sendTronTransfer } = await import('@/wallet/tron/sendTransfer');
      return { hash: await sendTronTransfer(plan.params, privateKey, plan.approvedFee) };
    }
    case 'evm_native':
    case 'evm_token': {
      const { transferErc20, transferEth } = await import('@/wallet/evm/transfer');
      const { network } = plan.params;
      // Nonces belong to a sender on a network, so the lock is held until the transfer call
      // settles. A send that finds it taken rejects with RECOVERY_SEND_BUSY.
      return withEvmSendLock({ address: signer.address, network }, (turn) =>
        plan.kind === 'evm_native'
          ? transferEth({ ...plan.params, privateKey, turn })
          : transferErc20({ ...plan.params, privateKey, turn }),
      );
    }
    case 'solana_native': {
      const { transferSol } = await loadSolanaChain();
      // Solana identifies a transaction by its signature, which serves as the hash here.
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
