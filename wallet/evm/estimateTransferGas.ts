import { getAddress } from 'viem';
import type { Network } from '@/config/network';
import { toBaseUnits } from '@/wallet/baseUnits';
import { createEvmClient } from './client';
import { type EvmGasPrices, selectGasPrices } from './gasPrices';
import { encodeErc20Transfer } from './transfer';

interface TransferEstimate {
  network: Network;
  fromAddress: string;
  /** May be empty while the user is still typing. */
  to: string;
  uiAmount: string;
}

/** The estimates carry no headroom: sending adds it. */
export async function estimateTransferEthGas(transfer: TransferEstimate): Promise<bigint> {
  const client = await createEvmClient(transfer.network);
  const account = getAddress(transfer.fromAddress);
  return client.estimateGas({
    account,
    to: transfer.to ? getAddress(transfer.to) : account,
    value: toBaseUnits(transfer.uiAmount || '0', client.chain.nativeCurrency.decimals),
  });
}

export async function estimateTransferErc20Gas(
  transfer: TransferEstimate & EvmGasPrices & { contractAddress: string; decimals: number },
): Promise<{ gas: bigint }> {
  const client = await createEvmClient(transfer.network);
  const amount = toBaseUnits(transfer.uiAmount, transfer.decimals);
  const gas = await client.estimateGas({
    account: getAddress(transfer.fromAddress),
    to: getAddress(transfer.contractAddress),
    data: encodeErc20Transfer(transfer.to, amount),
    ...selectGasPrices(transfer.network, transfer),
  });
  return { gas };
}
