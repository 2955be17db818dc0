/*
 * Sends a coin or token payment by joining two parts: the call that `buildTransferCall` makes from
 * recipient and amount, and the remaining fields on key, turn, network and fees.
 */
import type { Network } from '@/config/network';
import type { EvmGasPrices } from './gasPrices';
import { sendEvmTransaction } from './sendTransaction';
import type { SentEvmTransaction } from './sentTransactions';
import { buildTransferCall } from './transferCall';
import type { EvmSendTurn } from './withEvmSendLock';

export interface EvmTransfer extends EvmGasPrices {
  privateKey: string;
  network: Network;
  turn: EvmSendTurn;
  to: string;
  uiAmount: string;
  /** As estimated: the headroom is added here. */
  gas?: bigint;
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
  // A bad recipient throws while the arguments are built, before anything is sent.
  return sendEvmTransaction({ ...sending, ...buildTransferCall({ to, uiAmount }) });
}

export async function transferErc20(transfer: Erc20Transfer): Promise<SentEvmTransaction> {
  const { to, uiAmount, contractAddress, decimals, ...sending } = transfer;
  const token = { contractAddress, decimals };
  // The resulting `to` is the token contract; recipient and amount are in `data`, and `value` is
  // 0.
  return sendEvmTransaction({ ...sending, ...buildTransferCall({ to, uiAmount, token }) });
}
