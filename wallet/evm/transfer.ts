import type { Network } from '@/config/network';
import type { EvmGasPrices } from './gasPrices';
import { type SentEvmTransaction, sendEvmTransaction } from './sendTransaction';
import { buildTransferCall } from './transferCall';

export interface EvmTransfer extends EvmGasPrices {
  privateKey: string;
  network: Network;
  to: string;
  uiAmount: string;
  /** As estimated: the headroom is added here. */
  gas?: bigint;
  /** What the sender has sent before and may still wait for a block. */
  sentBefore?: readonly SentEvmTransaction[];
}

export interface Erc20Transfer extends EvmTransfer {
  contractAddress: string;
  decimals: number;
}

export async function transferEth({
  to,
  uiAmount,
  ...sending
}: EvmTransfer): Promise<SentEvmTransaction> {
  return sendEvmTransaction({ ...sending, ...buildTransferCall({ to, uiAmount }) });
}

export async function transferErc20(transfer: Erc20Transfer): Promise<SentEvmTransaction> {
  const { to, uiAmount, contractAddress, decimals, ...sending } = transfer;
  const token = { contractAddress, decimals };
  return sendEvmTransaction({ ...sending, ...buildTransferCall({ to, uiAmount, token }) });
}
