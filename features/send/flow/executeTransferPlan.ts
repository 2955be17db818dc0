import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import type { TransferExecutionPlan } from '../rules/executionPlan';

interface TransferSigner {
  address: string;
  privateKey: string;
}

/** Signs and sends; gives the transaction's hash. */
export async function executeTransferPlan(
  { address, privateKey }: TransferSigner,
  plan: TransferExecutionPlan,
): Promise<string> {
  switch (plan.kind) {
    case 'tron': {
      const { sendTronTransfer } = await import('@/wallet/tron/sendTransfer');
      return sendTronTransfer(plan.params, privateKey, plan.approvedFee);
    }
    case 'evm_native':
    case 'evm_token': {
      const { transferErc20, transferEth } = await import('@/wallet/evm/transfer');
      return withEvmSendLock({ address, network: plan.params.network }, () =>
        plan.kind === 'evm_native'
          ? transferEth({ ...plan.params, privateKey })
          : transferErc20({ ...plan.params, privateKey }),
      );
    }
    case 'solana_native': {
      const { transferSol } = await loadSolanaChain();
      return (await transferSol({ ...plan.params, fromPrivateKey: privateKey })).signature;
    }
    case 'solana_token': {
      const { transferSplToken } = await loadSolanaChain();
      return (await transferSplToken({ ...plan.params, fromPrivateKey: privateKey })).signature;
    }
    case 'pi_native': {
      const { transferPi } = await import('@/wallet/pi/transfer');
      return (await transferPi({ ...plan.params, fromPrivateKey: privateKey })).hash;
    }
    case 'pi_token': {
      const { transferPiAsset } = await import('@/wallet/pi/transfer');
      return (await transferPiAsset({ ...plan.params, fromPrivateKey: privateKey })).hash;
    }
    case 'invalid':
      throw new Error('TRANSFER_HASH_MISSING');
  }
}
