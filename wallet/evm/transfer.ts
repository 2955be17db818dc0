import { type Address, encodeFunctionData, erc20Abi, getAddress, type Hex, isAddress } from 'viem';
import type { Network } from '@/config/network';
import { toBaseUnits } from '@/wallet/baseUnits';
import type { EvmGasPrices } from './gasPrices';
import { sendEvmTransaction } from './sendTransaction';

const COIN_DECIMALS = 18;

export interface EvmTransfer extends EvmGasPrices {
  privateKey: string;
  network: Network;
  to: string;
  uiAmount: string;
  /** As estimated: the headroom is added here. */
  gas?: bigint;
}

export interface Erc20Transfer extends EvmTransfer {
  contractAddress: string;
  decimals: number;
}

export function encodeErc20Transfer(to: string, amount: bigint): Hex {
  return encodeFunctionData({
    abi: erc20Abi,
    functionName: 'transfer',
    args: [parseRecipient(to), amount],
  });
}

export async function transferEth({ to, uiAmount, ...payment }: EvmTransfer): Promise<string> {
  const value = toBaseUnits(uiAmount, COIN_DECIMALS);
  return sendEvmTransaction({ ...payment, to: parseRecipient(to), value });
}

export async function transferErc20(transfer: Erc20Transfer): Promise<string> {
  const { to, uiAmount, contractAddress, decimals, ...payment } = transfer;
  const data = encodeErc20Transfer(to, toBaseUnits(uiAmount, decimals));
  return sendEvmTransaction({ ...payment, to: getAddress(contractAddress), value: 0n, data });
}

/** Refuses mixed letter case that doesn't match: the address was mistyped. */
function parseRecipient(to: string): Address {
  if (!isAddress(to)) throw new Error('RECIPIENT_INVALID');
  return getAddress(to);
}
