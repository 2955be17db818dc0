import { Network } from '@/config/network';
import { isEvm, isPi, isSolana, isTron } from '@/config/networkFamilies';
import type { ChainTxConfirmation } from '@/wallet/chainRecords';

const TIMEOUT_MS = 60_000;

/** How long a transaction may wait for its block, and how often the node is asked. */
const EVM_PACES: Partial<Record<Network, { timeout: number; interval: number }>> = {
  [Network.ETHEREUM]: { timeout: 120_000, interval: 6_000 },
  [Network.BNB_CHAIN]: { timeout: 90_000, interval: 2_000 },
};

/** Waits until the chain has judged the transaction. Gives nothing where that stays unknown. */
export async function confirmSentTx(
  network: Network,
  txHash: string,
): Promise<ChainTxConfirmation | undefined> {
  if (isSolana(network)) {
    const { loadSolanaChain } = await import('@/wallet/solana/loadSolanaChain');
    const isMainnet = network !== Network.SOLANA_DEVNET;
    const { confirmSolTxInfo } = await loadSolanaChain();
    return confirmSolTxInfo({ txHash, timeout: TIMEOUT_MS, isMainnet });
  }
  if (isPi(network)) {
    const { confirmPiTxInfo } = await import('@/wallet/pi/confirmation');
    return confirmPiTxInfo({ txHash, network, timeout: TIMEOUT_MS });
  }
  if (isTron(network)) {
    const { confirmTronTxInfo } = await import('@/wallet/tron/confirmation');
    return confirmTronTxInfo(network, txHash);
  }
  if (isEvm(network)) {
    const { confirmEvmTxInfo } = await import('@/wallet/evm/confirmation');
    const pace = EVM_PACES[network] ?? { timeout: TIMEOUT_MS, interval: 2_000 };
    return confirmEvmTxInfo({ txHash, network, ...pace });
  }
  return undefined;
}
