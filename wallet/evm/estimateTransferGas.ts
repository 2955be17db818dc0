/*
 * Asks the node how much gas a transfer of a coin or a token would take. Both functions build the
 * call with buildTransferCall, and the token variant also passes on the quoted gas prices.
 */
import { getAddress } from 'viem';
import type { Network } from '@/config/network';
import { createEvmClient } from './client';
import { type EvmGasPrices, selectGasPrices } from './gasPrices';
import { buildTransferCall } from './transferCall';

interface TransferEstimate {
  network: Network;
  fromAddress: string;
  /** May be empty while the user is still typing, and so may the amount of a coin. */
  to: string;
  uiAmount: string;
}

/** The estimates carry no headroom: sending adds it. */
export async function estimateTransferEthGas(transfer: TransferEstimate): Promise<bigint> {
  const { network, fromAddress, to, uiAmount } = transfer;
  const client = await createEvmClient(network);
  // An empty recipient is replaced by the sender and an empty amount by 0, so that a half-filled
  // form still gets an estimate.
  return client.estimateGas({
    account: getAddress(fromAddress),
    ...buildTransferCall({ to: to || fromAddress, uiAmount: uiAmount || '0' }),
  });
}

export async function estimateTransferErc20Gas(
  transfer: TransferEstimate & EvmGasPrices & { contractAddress: string; decimals: number },
): Promise<{ gas: bigint }> {
  const { network, fromAddress, to, uiAmount, contractAddress, decimals } = transfer;
  const client = await createEvmClient(network);
  const gas = await client.estimateGas({
    account: getAddress(fromAddress),
    ...buildTransferCall({ to, uiAmount, token: { contractAddress, decimals } }),
    ...selectGasPrices(network, transfer),
  });
  return { gas };
}
